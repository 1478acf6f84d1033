/*
 * Stores strengthening and soul-stone levels by position, and works out which stone steps are
 * locked. Both setters for stones end in `lockAndUnlock`, so the stored locks always match the
 * levels.
 */
#include "game/hud/EquipLevels.h"

#include "engine/runtime/types.h"

#include <algorithm>
#include <limits>

namespace hud {

namespace {

bool isStoneStep(int subPos) { return subPos >= 1 && subPos <= EquipLevels::steps; }

// Step N, from 4 on, opens when all steps before it have reached level N - 1.
void lockAndUnlock(EquipLevels::Stones& stones) {
    constexpr int alwaysOpen = 3;
    // `before` is the step's index, the number of steps before it and the level they need. {3, 3,
    // 3, 0, 0, 0} opens step 4 and locks 5 and 6. A step that locks loses its level.
    for (int before = alwaysOpen; before < EquipLevels::steps; ++before) {
        int& step = stones[std::size_t(before)];
        const bool isOpen = *std::min_element(stones.begin(), stones.begin() + before) >= before;
        if (!isOpen) step = EquipLevels::locked;
        else if (step == EquipLevels::locked) step = 0;
    }
}

int asStoneSum(i64 sum) { return int(std::clamp<i64>(sum, 0, std::numeric_limits<int>::max())); }

}

int EquipLevels::getStrenLvl(int pos) const { return isPosition(pos) ? strengthening[std::size_t(pos)] : 0; }

void EquipLevels::setStrenLvl(int pos, int level) {
    if (isPosition(pos)) strengthening[std::size_t(pos)] = level;
}

int EquipLevels::getSoulStoneSubPosLvl(int pos, int subPos, bool isReal) const {
    if (!isPosition(pos) || !isStoneStep(subPos) || !stones[std::size_t(pos)]) return 0;
    const int level = (*stones[std::size_t(pos)])[std::size_t(subPos - 1)];
    return level == locked && !isReal ? 0 : level;
}

int EquipLevels::getSoulStonePosLvl(int pos) const {
    i64 sum = 0;
    // A locked step adds 0 here, not -1.
    for (int step = 1; step <= steps; ++step) sum += getSoulStoneSubPosLvl(pos, step);
    return asStoneSum(sum);
}

int EquipLevels::getTotalStoneSoulLvl() const {
    // The sum is 64 bits wide because ten positions may together exceed an `int`; `asStoneSum`
    // then caps it.
    i64 sum = 0;
    for (int pos = 0; pos < positions; ++pos) sum += getSoulStonePosLvl(pos);
    return asStoneSum(sum);
}

void EquipLevels::setSoulStones(int pos, Stones levels) {
    if (!isPosition(pos)) return;
    lockAndUnlock(levels);
    stones[std::size_t(pos)] = levels;
}

void EquipLevels::setSoulStone(int pos, int subPos, int level) {
    if (!isPosition(pos) || !isStoneStep(subPos) || !stones[std::size_t(pos)]) return;
    // Goes through `setSoulStones` because one level can open other steps: {3, 3, 2, -1, -1, -1}
    // with step 3 raised to 3 also turns step 4 into 0.
    Stones levels = *stones[std::size_t(pos)];
    levels[std::size_t(subPos - 1)] = level;
    setSoulStones(pos, levels);
}

}
