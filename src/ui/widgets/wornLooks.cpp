/*
 * Picks a wearer's items out of a mixed list by their slots and turns them into the looks of a
 * paper doll.
 */
#include "ui/widgets/wornLooks.h"

#include "ui/widgets/Grade.h"

bool isWornBy(const items::stItem& item, const items::Wearer& wearer) {
    // A slot tied to a hero's job fits only the hero of that job; other slots just separate hero
    // from player.
    const int ownerJob = items::heroJobOf(item.slot());
    if (ownerJob > 0) return wearer.isHero() && wearer.job == ownerJob;
    return items::isHeroEquipPos(item.slot()) == wearer.isHero();
}

DollLooks looksOfWorn(const std::vector<items::stItem>& worn, const items::Wearer& wearer, WornLookRules rules) {
    using namespace items;
    DollLooks looks{.dress = 0};
    for (const stItem& item : worn) {
        if (!item.ItemBase() || !isWornBy(item, wearer)) continue;
        const int position = item.slot(), look = item.row().looks;
        if (position == wearer.firstPosition + EQUIP_CLOTHES) looks.dress = look;
        else if (position == wearer.firstPosition + EQUIP_WEAPONS) looks.weapon = look;
        else if (position == EQUIP_SHIELD) looks.shield = look;
        else if (isWing(position))
            looks.wing = look + (rules.wingStep ? rules.wingStep(item.dwLevel) : Grade::of(item.dwLevel).tier);
    }
    // Must follow the loop, as only then is it known whether clothes replaced the initial 0.
    looks.dress = DollLooks::dressFor(looks.dress, rules.female);
    return looks;
}
