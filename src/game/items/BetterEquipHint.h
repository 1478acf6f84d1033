#pragma once

#include "engine/component/Redraw.h"
#include "game/creatures/roleModels.h"
#include "game/items/Wearer.h"

#include <deque>
#include <set>

namespace items {

struct EquipHintsGiven {
protected:
    std::set<std::pair<int, Id64>> hinted; // by wearer
    std::array<int, 5> lastLevels{};
    bool isWaitingItems = false;
};

// Finds the equipment in the bag that is worth pointing out, and hands it to the HUD one piece at a time. A piece is pointed out once
// to each wearer, and never to one that has worn it.
class BetterEquipHint : Told<EquipHintsGiven>, public One<BetterEquipHint, Lifetime::role> {
public:
    BetterEquipHint();

    // The wear position where the item would be better than what is there, and may be worn now; else -1.
    static int getWearPoisition(const stItem&);
    static int getWearPoisition_hero(const stItem&); // an item for all jobs is tried on the current hero only

    struct Offer {
        Id64 item;
        int position;
        bool forHero() const { return isHeroEquipPos(position); }
    };
    // Each takes the next item off its queue, and skips those that have left the bag or are no longer better.
    std::optional<Offer> checkBetterItems();
    std::optional<Offer> checkBetterRunes();                     // only for an empty position
    void offerAgain(Id64 item) { betterItems.push_front(item); } // it is offered next

    void takenOff(const stItem&); // call it when the player himself takes an item off: it isn't pointed out again

    // The level gift: several items at once. While they arrive, no item is pointed out. Then only the first is offered, and a tap puts on all.
    void awaitLevelGift(); // the wait ends with `setLevelGift`, or after ten seconds
    void setLevelGift(std::vector<Id64> items);
    bool isInLevelGift(Id64 id) const { return std::ranges::count(lvlUpItems, id) > 0; }
    bool putonLvlUpItems(); // false when the connection is lost: it can be tried again

private:
    // Values that are used in place of a hero's job.
    static constexpr int thePlayer = 0, takenFromAnyHero = -1;

    void pushItem(const stItem&);
    void rememberWorn(const stItem&);
    void offerAgainIfGrown();

    std::deque<Id64> betterItems, betterRunes;
    std::vector<Id64> lvlUpItems;
    Timer giftWait;
    Scope scope;
    // A hero's job and levels change one by one. A check in between would use up an item's only offer before it fits.
    Redraw afterGrowth{scope, [this] { offerAgainIfGrown(); }};
};

}
