#pragma once

#include "engine/runtime/types.h"
#include "game/shops/PendingPurchases.h"

namespace equipment {

// An improvement that is attempted once or at every tick, and may buy its material from the mall. When the purchase arrives, one
// attempt follows at once; when it doesn't, the automatic mode ends. The screen decides what an attempt needs and does:
//
//     RepeatAndBuy blessing{*this, 1s, [this] { bless(); }};
//     void bless() {
//         if (hasOil()) orderMore("weaponLukcy", …);
//         else if (!blessing.buy(oil, 1, price)) blessing.stop();
//     }
//     once.onTap([this] { bless(); });
//     automatic.onTap([this] { blessing.start(); });
//     void onHide() override { blessing.stop(); }
class RepeatAndBuy {
public:
    RepeatAndBuy(const Scope& owner, Milliseconds interval, std::function<void()> attempt);

    void start();     // the first attempt comes after one interval. Ticks are skipped while material or the bag is awaited
    void switchOff(); // ends the automatic mode; a purchase under way is still followed by its attempt
    void stop();      // ends the mode, and no attempt follows a purchase
    bool isRunning() const { return ticks.running(); }

    // Returns false if the player can't pay. An item that was bought already, but hasn't arrived, is not bought again.
    [[nodiscard]] bool buy(int itemId, int count, i64 priceOfOne);

    Signal<> modeChanged; // emitted when `isRunning` changes

private:
    const Scope& owner;
    const Milliseconds interval;
    const std::function<void()> attempt;
    shops::PendingPurchases& purchases = shops::PendingPurchases::getme();
    std::optional<int> awaitedItem;
    Timer ticks;
};

}
