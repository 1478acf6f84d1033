#pragma once

#include "engine/runtime/Scope.h"
#include "game/items/stItem.h"

namespace items {

// The tip's buttons, by their ids in its layout.
enum class TipAction {
    wear = 118,
    wearOnHero = 22,
    takeOff = 23,
    store = 25,
    fetch = 29,
    use = 26,
    split = 101,
    discard = 50,
    destroy = 117,
    recycleRune = 51,
    takeFromGuild = 93,
    donate = 94,
    putOnStall = 119
};

std::vector<TipAction> tipActionsFor(const stItem&, ContainerType); // three at most, from the left
bool isHeroItem(int baseId);

// Executes the tip's buttons.
class ItemTips : public One<ItemTips, Lifetime::role> {
public:
    void perform(TipAction, const stItem&, int splitCount = 1);

    // Emitted for the buttons that other features handle.
    Signal<const stItem&> offeredOnStall, takenFromGuild, donated;
    int FIRST_MEDAL_ID = 160001; // a default; `MedalSequence` provides the real id

private:
    void ask(std::string_view question, const stItem&, void (*request)(Id64));

    Scope scope;
};

}
