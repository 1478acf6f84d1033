#include "game/equipment/forgeBonuses.h"

#include "engine/config/BdfManager.h"
#include "game/hud/EquipLevels.h"
#include "game/items/numbering.h"
#include "game/items/soulChains.h"

namespace equipment {

using namespace items;

namespace {
// Null also for an id that is too large, which a damaged table may have.
const stItemEffect* effectOf(i64 id) { return std::in_range<int>(id) ? getItemEffect(int(id)) : nullptr; }
}

const stItemEffect* strenBonus(int job, int position, int level) {
    if (level < 1 || level > MAX_STREN_COUNT) return nullptr;
    return effectOf(getBaseStrenEffectId(job, position) + level - 1);
}

const stItemEffect* soulStoneBonus(int job, int step, int level) {
    constexpr std::array<std::size_t, MAX_SOUL_STONE_POS> entryOfStep{0, 2, 3, 1, 4, 5}; // the text lists step 4 second
    if (level < 1 || level > MAX_SOUL_LEVEL) return nullptr;
    const Fields<','> bases{text("soulStoneEffId", job)};
    return effectOf(i64{bases.number(entryOfStep.at(std::size_t(step - 1)))} + level - 1);
}

}
