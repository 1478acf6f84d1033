/*
 * Reads the filter groups from the configuration and turns the chosen filters into a search
 * message. In between, the caller copies one of a group's choices to its `chosen`.
 */
#include "game/shops/marketFilters.h"

#include "engine/runtime/text.h"

namespace shops {

namespace {
MarketFilter readFilter(const Json& row) {
    return {row.text("name", ""),    row.number("type", -1),    row.number("minlvl", 0),
            row.number("maxlvl", 0), row.number("rminlvl", -1), row.number("rmaxlvl", -1)};
}
}

FilterGroups readFilterGroups(const Json& file) {
    FilterGroups groups;
    // The groups have the keys "0" to "2". The first missing key ends the reading, and the groups
    // from there on stay at their defaults.
    for (std::size_t i = 0; i < groups.size() && file.has(toText(i)); ++i) {
        const Json group = file[toText(i)];
        groups[i].chosen = readFilter(group);
        for (const Json& row : group.numbered()) groups[i].choices.push_back(readFilter(row));
    }
    return groups;
}

stAuctionSearch searchFor(const FilterGroups& groups) {
    const auto& [kinds, jobs, levels] = groups;
    const int kind = kinds.chosen.stallType, job = jobs.chosen.stallType;
    const MarketFilter& range = levels.chosen;
    const bool byRebirths = range.minRLvl >= 0;
    // Job 200 is sent alone, whatever the kind; job 0 with kind 800 gives 800.
    return {.wSubType = u16(job >= stAuctionSearch::firstJob ? job : kind + job),
            .wType = u16(kind),
            .dwLowLv = u32(byRebirths ? stAuctionSearch::rebirthBase + range.minRLvl : range.minLvl),
            .dwHighLv = u32(byRebirths ? stAuctionSearch::rebirthBase + range.maxRLvl : range.maxLvl)};
}

}
