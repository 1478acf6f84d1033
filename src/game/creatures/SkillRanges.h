#pragma once

#include "engine/runtime/Client.h"

#include <optional>

// How far the main player's skills reach. `combat::Skills` sets `of`, because this library can't include it.
struct SkillRanges : One<SkillRanges, Lifetime::run> {
    // In cells; no value for a skill that the player hasn't learned.
    std::function<std::optional<int>(int skill)> of = [](int) { return std::nullopt; };
};
