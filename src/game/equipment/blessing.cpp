#include "game/equipment/blessing.h"

#include "game/items/Wearer.h"

namespace equipment {

std::vector<const items::stItem*> weaponsToBless(const items::ItemStore& store) {
    using namespace items;
    constexpr std::array jobs{1, 2, 3};
    std::vector<const stItem*> weapons;
    int best = 0;
    const auto addWorn = [&](const stItem& weapon, int job) {
        weapons.push_back(&weapon);
        best = std::max(best, weapon.getEquipScore(job));
    };

    if (const stItem* own = store.getEquipByWearPos(EQUIP_WEAPONS)) addWorn(*own, jobOrOwn(0));
    for (const int job : jobs) {
        const stItem* heros = store.getEquipByWearPos(Wearer::hero(job).firstPosition + EQUIP_WEAPONS);
        if (heros && heros->row().level != heroItemLevel) addWorn(*heros, job);
    }
    for (const stItem& item : store.bag()) {
        const stItemBase& row = item.row();
        if (!isEquip(row) || row.subtype != EQUIP_WEAPONS || row.level == heroItemLevel) continue;
        if (item.getEquipScore() >= best || std::ranges::any_of(jobs, [&](int job) { return item.getEquipScore(job) > best; }))
            weapons.push_back(&item);
    }
    return weapons;
}

int luckOf(const items::stItem& weapon) { return int(weapon.getNonpareilsValue(items::PROP_INDEX_LUCKY)); }

}
