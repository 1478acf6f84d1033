#pragma once

#include "engine/runtime/types.h"
#include "game/script/Answers.h"
#include "game/shops/PendingPurchases.h"

namespace equipment {

// Repeats an attempt, such as a blessing, and can buy its material from the mall. When the material arrives, one attempt follows
// immediately. The screen decides what an attempt needs and does:
//
//     RepeatAndBuy blessing{*this, 1s, [this] { bless(); }};
//     void bless() {
//         if (hasOil()) orderAttempt("weaponLukcy", …);
//         else if (!blessing.buy(oil, 1, price)) blessing.stop();
//     }
//     once.onTap([this] { bless(); });
//     automatic.onTap([this] { blessing.start(); });
//     void onHide() override { blessing.stop(); }
class RepeatAndBuy {
public:
    RepeatAndBuy(const Scope& owner, Milliseconds interval, std::function<void()> attempt);

    void start();     // the first attempt comes after one interval
    void switchOff(); // ends the automatic mode; if material is on its way, one more attempt follows
    void stop();      // also prevents the attempt after a purchase
    bool isRunning() const { return ticks.running(); }

    // False while his last order may bring the item: then make the attempt, and the server decides.
    bool mustBuy(int itemId) const { return purchases.has(itemId) || !Answers::getme().awaitsResult(); }
    // Returns false if the player can't pay. Doesn't buy an item again that is still on its way.
    [[nodiscard]] bool buy(int itemId, int count, i64 priceOfOne);

    Signal<> modeChanged;

private:
    const Scope& owner;
    const Milliseconds interval;
    const std::function<void()> attempt;
    shops::PendingPurchases& purchases = shops::PendingPurchases::getme();
    std::optional<int> awaitedItem;
    Timer ticks;
};

}
