#pragma once

#include "ui/instances/bosses/hub/bossLists.h"

// The requirements that the boss hub shows, and the boss that it selects first. Only the server checks the requirements.
namespace instances {

struct Challenger {
    int level = 0, rebirths = 0;
};

struct BossRequirement {
    std::string text;
    bool met = false;
    bool operator==(const BossRequirement&) const = default;
};

BossRequirement personalRequirement(const LevelRange&, Challenger);
// `rule` is "TEXT@RANGE". The range is "MOST", "LEAST-MOST" or "LEAST-999" (no upper limit). It means rebirths if the text
// contains "转", otherwise levels.
BossRequirement realmRequirement(std::string_view rule, Challenger);
// `needed` is a number of rebirths if it is at most `mostRebirths`, otherwise a level.
BossRequirement homeRequirement(int needed, int mostRebirths, Challenger);

std::optional<std::size_t> preselection(BossKind, const BossList&, int mainQuest, int level);

}
