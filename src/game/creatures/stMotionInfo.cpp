/*
 * Reads the motion table once into a map from creature key to timings, and picks the timing that
 * fits a creature's state. The private helpers run in the member initializers of each row, so
 * `key` and `isBadInfo` must stay declared before the timings that use them. Trial times for
 * players overwrite the human row in place, while a copy keeps the table's values.
 */
#include "game/creatures/stMotionInfo.h"

#include <algorithm>
#include <numeric>

using namespace enumCreature;

namespace {

// The longest `step()` is then 30,001 * 30,000 = 900,030,000.
constexpr int largestTableValue = 30'000; // frames times milliseconds must fit an int

struct MotionTable : One<MotionTable, Lifetime::run> {
    MotionTable() {
        // If two rows have the same key, the later one wins.
        for (const stMotionInfo& row : readRows<stMotionInfo>(stMotionInfo::dataname, TableFormat::xml))
            if (row.key) rows.insert_or_assign(row.key, row);
        humanOfTheTable = rows[stMotionInfo::HUMAN_IDX]; // adds the row if the table lacks it
    }
    stMotionInfo humanOfTheTable;
    std::unordered_map<i64, stMotionInfo> rows;
    const stMotionInfo defaults{};
};

}

const stMotionInfo& stMotionInfo::getMotion(i64 key) {
    const MotionTable& table = MotionTable::getme();
    const auto row = table.rows.find(key);
    return row == table.rows.end() ? table.defaults : row->second;
}

// Turns six durations into end times: 100, 50, 50, 0, 0, 0 becomes 100, 150, 200, 200, 200, 200.
// References from `getMotion` see the change at once.
void stMotionInfo::setHumanTimes(MotionTiming stMotionInfo::*motion, std::array<int, 6> times) {
    MotionTable& table = MotionTable::getme();
    MotionTiming& timing = table.rows[HUMAN_IDX].*motion;
    for (int& time : times) time = std::clamp(time, 0, largestTableValue);
    std::partial_sum(times.begin(), times.end(), timing.boundaries.begin());
    // Copies the whole timing back, since an attack of length 0 stands for a restore.
    if (timing.total() == 0) timing = table.humanOfTheTable.*motion;
}

void stMotionInfo::resetHumanTimes() {
    MotionTable& table = MotionTable::getme();
    table.rows[HUMAN_IDX] = table.humanOfTheTable;
}

const MotionTiming& stMotionInfo::of(State state, bool directionalCast) const {
    switch (state) {
    case STATE_WALK: return walk;
    case STATE_RUN: return run;
    case STATE_FIGHT: return fight;
    case STATE_MAGIC: return directionalCast ? spell2 : spell1;
    case STATE_BEATEN: return beaten;
    case STATE_DIE:
    case STATE_DEAD: return die;
    case STATE_RUSH: return rush;
    case STATE_BACK: return back;
    case STATE_HOLD: return hold;
    default: return stand;
    }
}

// Adds the look to the base key: "id_monster_205" gives 20,000,205. A numbered form without a
// digit after its stem gives 0.
i64 stMotionInfo::keyOf(std::string_view name) {
    struct Form {
        std::string_view stem;
        i64 key;
        bool numbered;
    };
    // "id_npc_default" must come before "id_npc_", which would match it too and give 0 for want of
    // a digit.
    constexpr Form forms[] = {{"id_human", HUMAN_IDX, false},
                              {"id_monster_", MONSTER_IDX, true},
                              {"id_npc_default", NPC_IDX, false},
                              {"id_npc_", NPC_IDX, true}};
    for (const Form& form : forms) {
        const std::size_t at = name.find(form.stem);
        if (at == name.npos) continue;
        if (!form.numbered) return form.key;
        const std::string_view look = name.substr(at + form.stem.size());
        return look.find_first_of("0123456789") == 0 ? form.key + leadingInt(look) : 0;
    }
    return 0;
}

int stMotionInfo::given(std::string_view column, int otherwise) const {
    const int value = isBadInfo ? 0 : number(column);
    return value > 0 ? std::min(value, largestTableValue) : otherwise;
}

MotionTiming stMotionInfo::even(std::string_view framesColumn, int frames, std::string_view timeColumn, int time) const {
    return {given(framesColumn, frames), given(timeColumn, time)};
}

MotionTiming stMotionInfo::uneven(std::string_view framesColumn, std::string_view timeColumns, int firstTime) const {
    std::array<int, 6> times{};
    for (std::size_t i = 0; i < times.size(); ++i) times[i] = given(formatText("%s%d", timeColumns, i + 1), 0);
    // Only if all six times are missing do the defaults apply: a first time of 150 gives the ends
    // 150, 250, 350, 450, 550, 650. Otherwise a missing time counts as 0 and its interval is
    // empty.
    if (times == decltype(times){}) times = {firstTime, 100, 100, 100, 100, 100};
    MotionTiming timing{.frames = given(framesColumn, 6)};
    std::partial_sum(times.begin(), times.end(), timing.boundaries.begin());
    return timing;
}
