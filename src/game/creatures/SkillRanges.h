#pragma once

#include "engine/runtime/Client.h"

#include <optional>

// All that the main player's steps and attacks need to know of its skills. The skill model, in a library above this one, sets `of`.
struct SkillRanges : One<SkillRanges, Lifetime::run> {
    // In cells; nothing for a skill that the player doesn't hold.
    std::function<std::optional<int>(int skill)> of = [](int) { return std::nullopt; };
};
