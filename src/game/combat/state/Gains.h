#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Signal.h"
#include "engine/runtime/types.h"

#include <string>

namespace combat {

struct Gain {
    // Except for `item`, the value is the index of its pattern in the text section "incomeMsg".
    enum Kind { item, gold = 2, boundGold, experience, innerPowerExperience, reportedExperience, heroExperience };
    Kind kind;
    i64 amount; // of an item: its base id. Spent gold is a gain below 0

    std::string incomeLine() const; // as mark-up; empty while the settings hide such lines
    bool operator==(const Gain&) const = default;
};

struct LevelChange {
    int before, now;
    u32 LevelUpTime;                                                 // by the server's clock
    bool isJudgedByServer() const { return now >= 80 && now <= 85; } // the server decides which features this level unlocks
    bool isUp() const { return before < now; }
};

// What the player wins, as it happens. `MainPlayer` holds the new values already.
struct Gains : One<Gains, Lifetime::role> {
    Signal<const Gain&> gained;
    Signal<const LevelChange&> levelChanged; // not for the level that the server sends at a login
};

}
