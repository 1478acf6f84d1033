#pragma once

#include "engine/runtime/Client.h"

#include <optional>

// How far the main player's skills reach. This library can't see the skill model, so that model sets `of`.
struct SkillRanges : One<SkillRanges, Lifetime::run> {
    // In cells; nothing for a skill that the player doesn't hold.
    std::function<std::optional<int>(int skill)> of = [](int) { return std::nullopt; };
};
