#include "bench.h"
#include "game/path/ARoad.h"

namespace {

std::size_t flood(const stMapData& grid, MapCell start, std::vector<u8>& seen, std::vector<MapCell>& queue) {
    const auto seenAt = [&](MapCell c) -> u8& { return seen[std::size_t(c.x * grid.wHeight() + c.y)]; };
    seen.assign(std::size_t(grid.wWidth() * grid.wHeight()), 0);
    queue.assign(1, start);
    seenAt(start) = 1;
    for (std::size_t next = 0; next < queue.size(); ++next) {
        const MapCell here = queue[next];
        for (const MapCell step : {MapCell{-1, 0}, {1, 0}, {0, -1}, {0, 1}}) {
            const MapCell there = here + step;
            if (!grid.isWalkable(there) || seenAt(there)) continue;
            seenAt(there) = 1;
            queue.push_back(there);
        }
    }
    return queue.size();
}

// The target is walled in, so the search visits all other free cells.
void worstCase() {
    stMapData grid{1000, 1000, stMapData::walkable};
    const MapCell start{10, 10}, target{900, 800};
    for (const MapCell step : {MapCell{-1, 0}, {1, 0}, {0, -1}, {0, 1}}) grid.set(target + step, 0);

    ARoad road;
    std::vector<u8> seen;
    std::vector<MapCell> queue;
    const Medians times = inTurns(
        21, [&] { road.searchRoad(grid, start, target).empty() ? void() : std::abort(); },
        [&] { flood(grid, start, seen, queue) == 999'995 ? void() : std::abort(); });
    figure("path", times.ours, "ms", times.other, "a visit to each cell");
}

const Bench pathBench{"path", worstCase};

}
