#pragma once

#include "engine/runtime/Scope.h"
#include "game/items/recycling/recycleRules.h"

#include <deque>
#include <optional>

namespace items {

// Recycling turns spare equipment into experience. This part of it outlives the bag's dialog: the day's rules, the waiting requests, and the hint.
class Recycling : public One<Recycling, Lifetime::role> {
public:
    static void listenToServer();

    void requestDays();
    void setOpenServerDay(int);
    std::optional<int> openServerDay() const { return day; } // the server's age in days; empty until it has sent that
    const std::vector<RecycleRule>& rules() const { return todaysRules; }
    Signal<> dayTold;

    Candidates checkCollectItems();      // also updates the hint
    bool recycle(std::span<const Id64>); // false if it can't begin now: then nothing is recycled later, either

    // The hint that there is something to recycle. It is due at ten candidates and, once the player has seen it, at each further ten; and
    // whenever the bag is nearly full.
    bool isHintDue() const { return hasMany || isNearlyFull; }
    int huishoucnt() const { return hintShows; } // 1 while the hint shows, for the number on the HUD's bag button
    void acknowledgeHint();
    Signal<> hintChanged;

private:
    bool sendBatch(std::size_t most);
    void showHint(bool);

    std::optional<int> day;
    std::vector<RecycleRule> todaysRules;
    std::deque<Id64> recycleIds;
    Timer batches;

    bool hasMany = false, isNearlyFull = false; // there are many candidates; the bag is nearly full
    bool wasSeen = false;                       // the hint has been acknowledged once
    int tens = 1;
    bool hintShows = false;
    Scope scope;
};

}
