#pragma once

#include "engine/runtime/Scope.h"

namespace equipment {

// An improvement that is attempted once or at every tick, and may buy its material from the mall. At most one purchase is under way.
// When it arrives, one attempt follows at once; when it doesn't, the wait and the automatic mode end. The screen owns the rules:
//
//     RepeatAndBuy blessing{1s, [this] { bless(); }};
//     void bless() {
//         if (hasOil()) request("weaponLukcy", …);
//         else if (mayBuy()) blessing.buy(oil, 1);
//         else blessing.stop();
//     }
//     once.onTap([this] { bless(); });
//     automatic.onTap([this] { blessing.start(); });
//     void onHide() override { blessing.stop(); }
class RepeatAndBuy {
public:
    static constexpr Milliseconds patience = 5s; // the mall doesn't tell the buyer of a refusal

    RepeatAndBuy(Milliseconds interval, std::function<void()> attempt);

    void start();     // the first attempt comes after one interval. Ticks are skipped while a purchase is under way
    void switchOff(); // ends the automatic mode; a purchase under way is still followed by its attempt
    void stop();      // ends the mode, and no attempt follows a purchase
    bool isRunning() const { return ticks.running(); }

    void buy(int itemId, int count); // while a purchase is under way, it only asks for the attempt after that one
    bool isBuying() const { return deadline.running(); }

    Signal<> modeChanged; // `isRunning` has another value

private:
    void checkArrival();

    const Milliseconds interval;
    const std::function<void()> attempt;
    int awaitedItem = 0, awaitedCount = 0; // the bag's count once the purchase has arrived
    bool attemptFollows = false;
    Timer ticks, deadline;
    Scope scope;
};

}
