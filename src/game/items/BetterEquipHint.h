#pragma once

#include "engine/component/Redraw.h"
#include "game/creatures/roleModels.h"
#include "game/items/Wearer.h"

#include <deque>
#include <set>

namespace items {

struct EquipHintsGiven {
protected:
    std::set<std::pair<int, Id64>> hinted; // pairs of wearer and item
    std::array<int, 5> lastLevels{};
    bool isWaitingItems = false;
};

// Finds equipment in the bag that is better than what the player or his hero wears. The HUD offers it to each of them only once,
// except for runes.
class BetterEquipHint : Told<EquipHintsGiven>, public One<BetterEquipHint, Lifetime::role> {
public:
    BetterEquipHint();

    // The position where the item would be better than the worn one and can be worn now; else -1.
    static int getWearPoisition(const stItem&);
    static int getWearPoisition_hero(const stItem&); // an item for all jobs is checked only for the current hero

    struct Offer {
        Id64 item;
        int position;
        bool forHero() const { return isHeroEquipPos(position); }
    };
    // Each call removes an offer from its queue and returns it.
    std::optional<Offer> checkBetterItems();
    std::optional<Offer> checkBetterRunes(); // only for an empty position
    void offerAgain(Id64 item) { betterItems.push_front(item); }

    void takenOff(const stItem&); // call it when the player takes an item off, so that it isn't offered again

    // A level gift has several items. Only the first is offered, and a tap on it puts on all.
    void awaitLevelGift(); // waits for `setLevelGift`, at most ten seconds
    void setLevelGift(std::vector<Id64> items);
    bool isInLevelGift(Id64 id) const { return std::ranges::count(lvlUpItems, id) > 0; }
    bool putonLvlUpItems(); // false if the connection is lost: call it again later

private:
    // Used in `hinted` in place of a hero's job.
    static constexpr int thePlayer = 0, takenFromAnyHero = -1;

    void pushItem(const stItem&);
    void rememberWorn(const stItem&);
    void offerAgainIfGrown();

    std::deque<Id64> betterItems, betterRunes;
    std::vector<Id64> lvlUpItems;
    Timer giftWait;
    Scope scope;
    // A hero's job and levels change one by one. `Redraw` waits until all have changed.
    Redraw afterGrowth{scope, [this] { offerAgainIfGrown(); }};
};

}
