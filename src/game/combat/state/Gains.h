#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Signal.h"
#include "engine/runtime/types.h"

#include <optional>
#include <string>

namespace combat {

struct Gain {
    // The values, except `item`, are indices in the text section "incomeMsg".
    enum Kind { item, gold = 2, boundGold, experience, innerPowerExperience, reportedExperience, heroExperience };
    Kind kind;
    i64 amount; // for an `item` its base id; negative for spent gold

    std::string incomeLine() const; // as mark-up; empty while the settings hide such lines
    bool operator==(const Gain&) const = default;
};

struct LevelChange {
    int before, now;
    std::optional<u32> LevelUpTime{}; // by the server's clock; empty if its message was lost with the connection
    bool isJudgedByServer() const { return now >= 80 && now <= 85; } // the server decides which features this level unlocks
    bool isUp() const { return before < now; }
};

// What the player gains. `MainPlayer` already has the new values when a signal is emitted.
struct Gains : One<Gains, Lifetime::role> {
    Signal<const Gain&> gained;
    Signal<const LevelChange&> levelChanged; // also for each level that was reached while the connection was lost
};

}
