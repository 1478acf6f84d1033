#pragma once

#include "engine/runtime/Scope.h"
#include "game/items/recycling/recycleRules.h"

#include <deque>
#include <optional>

namespace items {

// Recycles spare equipment for experience, even while the bag's dialog is closed.
class Recycling : public One<Recycling, Lifetime::role> {
public:
    static void listenToServer();

    void requestDays();
    void setOpenServerDay(int);
    std::optional<int> openServerDay() const { return day; } // the server's age; empty until received
    const std::vector<RecycleRule>& rules() const { return todaysRules; }
    Signal<> dayTold;

    Candidates checkCollectItems(const std::vector<Id64>* among = nullptr); // also updates the hint
    bool recycle(std::span<const Id64>);                                    // false: the request couldn't be sent

    // The hint appears when the player can recycle many items, or when his bag is nearly full.
    bool isHintDue() const { return hasMany || isNearlyFull; }
    int huishoucnt() const { return hintShows; } // 1 while the hint shows, for the badge of the HUD's bag button
    void acknowledgeHint();
    Signal<> hintChanged;

private:
    bool sendBatch(std::size_t most);
    void showHint(bool);

    std::optional<int> day;
    std::vector<RecycleRule> todaysRules;
    std::deque<Id64> recycleIds;
    std::vector<Id64> sent; // what the server may still be recycling
    Milliseconds sentAt = Milliseconds::min();
    Timer batches;

    bool hasMany = false, isNearlyFull = false;
    bool wasSeen = false;
    int tens = 1;
    bool hintShows = false;
    Scope scope;
};

}
