#pragma once

#include "engine/runtime/Json.h"
#include "game/shops/marketRecords.h"

#include <array>

// The filters of the market's search: the configuration file "auction".
namespace shops {

struct MarketFilter {
    std::string name;
    int stallType = -1;
    int minLvl = 0, maxLvl = 0;
    int minRLvl = -1, maxRLvl = -1; // rebirths; -1: the levels count instead
};

struct FilterGroup {
    MarketFilter chosen; // until the player chooses: the group's own name and type
    std::vector<MarketFilter> choices;
};

using FilterGroups = std::array<FilterGroup, 3>; // the kind of item, the job, the level
FilterGroups readFilterGroups(const Json&);
stAuctionSearch searchFor(const FilterGroups&);

}
