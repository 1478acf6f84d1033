#pragma once

#include "engine/config/ConfigTable.h"
#include "engine/runtime/Client.h"
#include "game/creatures/enumCreature.h"

// How many pictures a motion has, and for how many milliseconds each shows.
struct MotionTiming {
    int frames = 6;
    int interval = 100;
    std::array<int, 6> boundaries{}; // for an attack or a cast: when each of its six intervals ends

    int step() const { return (frames + 1) * interval; } // how long a walk or a run takes for one cell
    int total() const { return boundaries.back(); }
};

// The motion timings of one appearance. If a value is missing or 0 in the table, the default is used.
class stMotionInfo : public ConfigRow {
public:
    static constexpr std::string_view dataname = "actormotion";
    // The keys of rows. For a monster or an NPC, its `dress` is added.
    static constexpr i64 HUMAN_IDX = 10'000'000, MONSTER_IDX = 20'000'000, NPC_IDX = 30'000'000;

    // A key without a row gives the defaults. The reference stays valid until the program ends.
    static const stMotionInfo& getMotion(i64 key);
    const MotionTiming& of(enumCreature::State, bool directionalCast) const;

    // For trying out other times of the players' attack or cast. Six zeros restore the table's times.
    static void setHumanTimes(MotionTiming stMotionInfo::*motion, std::array<int, 6> times);
    static void resetHumanTimes();

    i64 key = keyOf(cell(TableCells::elementName)); // 0: the row describes no creature
    bool isBadInfo = cell("id").empty();            // if true, all timings are the defaults

    MotionTiming stand = even("standframe", 4, "standtime", 250);
    MotionTiming walk = even("walkframe", 6, "walktime", 100);
    MotionTiming run = given("runframe", 0) && given("runtime", 0) ? even("runframe", 0, "runtime", 0) : walk;
    MotionTiming fight = uneven("fightframe", "ft", 100);
    MotionTiming spell1 = uneven("spell1frame", "spt", 150);
    MotionTiming spell2 = uneven("spell2frame", "sptd", 150);
    MotionTiming beaten = even("beatenframe", 3, "beatentime", 200);
    MotionTiming die = even("dieframe", 1, "dietime", 1000);
    MotionTiming hold = even("holdframe", 3, "holdtime", 200);
    MotionTiming rush = even("rushframe", 4, "rushtime", key ? 120 : 100);
    MotionTiming back = even("backframe", 3, "backtime", 160);

private:
    static i64 keyOf(std::string_view elementName);
    int given(std::string_view column, int otherwise) const;
    MotionTiming even(std::string_view framesColumn, int frames, std::string_view timeColumn, int time) const;
    MotionTiming uneven(std::string_view framesColumn, std::string_view timeColumns, int firstTime) const;
};
