#pragma once

#include "ui/instances/bosses/hub/bossLists.h"

// The requirements that the boss hub shows, and the boss that it selects first. A requirement only warns; the server decides.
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
// `rule` is "TEXT@RANGE". A text with "转" asks for rebirths; the range is "MOST", "LEAST-MOST" or "LEAST-999" (no upper limit).
BossRequirement realmRequirement(std::string_view rule, Challenger);
// A number up to the highest rebirth level means rebirths, and a larger one a level.
BossRequirement homeRequirement(int needed, int mostRebirths, Challenger);

std::optional<std::size_t> preselection(BossKind, const BossList&, int mainQuest, int level);

}
