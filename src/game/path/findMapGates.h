#pragma once

#include <algorithm>
#include <ranges>
#include <unordered_map>
#include <vector>

// Returns the shortest chain of gates from one map to another; empty if there is none.
template <class Gates> auto findMapGates(const Gates& gates, int from, int to) {
    using Gate = std::ranges::range_value_t<Gates>;
    std::unordered_map<int, const Gate*> reachedBy{{from, nullptr}};
    std::vector<int> maps{from}; // nearest first
    for (std::size_t next = 0; next < maps.size() && !reachedBy.contains(to); ++next)
        for (const Gate& gate : gates)
            if (gate.srcmapid == maps[next] && reachedBy.try_emplace(gate.dstmapid, &gate).second) maps.push_back(gate.dstmapid);

    std::vector<Gate> chain;
    for (const Gate* gate = reachedBy[to]; gate; gate = reachedBy[gate->srcmapid]) chain.push_back(*gate);
    std::ranges::reverse(chain);
    return chain;
}
