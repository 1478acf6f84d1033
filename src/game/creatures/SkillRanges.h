#pragma once

#include "engine/runtime/Client.h"

#include <optional>

// All that the main player's steering must know of its skills. The skill model, which stands on this floor, puts in the answer.
struct SkillRanges : One<SkillRanges, Lifetime::run> {
    // In cells; nothing for a skill that the player doesn't hold.
    std::function<std::optional<int>(int skill)> of = [](int) { return std::nullopt; };
};
