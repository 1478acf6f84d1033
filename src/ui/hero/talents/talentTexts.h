#pragma once

#include "engine/config/itemRows.h"
#include "game/hero/TalentTree.h"

#include <span>

namespace hero {

enum class TalentText { summed = 1, nothingActive = 2, firstSuffix = 4, secondSuffix = 5, cannotReset = 6, saved = 7 };
const std::string& talentText(TalentText);
const std::string& descriptionOf(TalentTree::Node);

// The texts of a node's first two properties.
std::array<std::string, 2> effectLines(const stItemEffect*);

// What the saved nodes of all grades add up to.
struct TalentSummary {
    TalentSummary(std::span<const TalentTree::Counts> byGrade, int job);

    std::string all, special; // `special`: only the reductions of joint attacks and critical hits
};

}
