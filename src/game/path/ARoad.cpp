/*
 * Searches from the start, always going on from an open cell with the lowest estimated total,
 * until it reaches the target or runs out of cells. `OpenCells` hands out the cells, while `nodes`
 * remembers each cell's cost and last step, from which `wayBack` rebuilds the way. `nodes`
 * outlives a search, so each search must clean up what it has touched.
 */
#include "game/path/ARoad.h"

#include <array>
#include <bit>

namespace {

constexpr int straight = 10, slanted = 14;

enum Step : u32 { left, right, up, down, upLeft, downLeft, upRight, downRight };
constexpr std::array<MapCell, 8> steps{{{-1, 0}, {1, 0}, {0, -1}, {0, 1}, {-1, -1}, {-1, 1}, {1, -1}, {1, 1}}};

// A node holds the cost from the start to its cell (0 if the cell is closed), and in its lowest bits the last step of that way.
constexpr u32 stepBits = 3, stepMask = (1 << stepBits) - 1, unseen = ~0u;
constexpr int startCost = 2; // not 0, the cost of a closed cell
static_assert(u64{stMapData::mostCells} * slanted << stepBits < unseen / 2);

}

// Stacks are reused in a ring, which works as long as the open costs span no more than `spread`. A
// spread of 634 has 318 even costs and gets 512 stacks. Entry 0 is a dummy, since 0 means "none".
void ARoad::OpenCells::reset(int spread, int firstCost) {
    tops.assign(std::bit_ceil(std::size_t(spread / 2 + 1)), 0);
    mask = tops.size() - 1;
    entries.resize(1);
    count = spare = 0;
    lowest = firstCost;
}

inline void ARoad::OpenCells::push(MapCell cell, int cost) {
    if (spare == 0) {
        spare = u32(entries.size());
        entries.emplace_back();
    }
    const u32 mine = spare;
    spare = entries[mine].below;
    entries[mine] = {cell, top(cost)};
    top(cost) = mine;
    // A slanted step towards the target lowers the estimated total by 6, so `lowest` may have to
    // go back.
    lowest = std::min(lowest, cost);
    ++count;
}

// Must not be called when nothing is open: the search for a filled stack would never end.
inline MapCell ARoad::OpenCells::pop() {
    while (top(lowest) == 0) lowest += 2;
    const u32 mine = top(lowest);
    top(lowest) = entries[mine].below;
    entries[mine].below = spare;
    spare = mine;
    --count;
    return entries[mine].cell;
}

std::vector<MapCell> ARoad::searchRoad(const stMapData& grid, MapCell start, MapCell target) {
    const int reach = grid.isMarked(target) ? 1 : 0;
    if (!grid.contains(start) || !(grid.isWalkable(target) || reach > 0)) return {};
    if (nodes.size() < grid.words.size()) nodes.resize(grid.words.size(), unseen);

    const auto estimate = [target](MapCell c) { return straight * (std::abs(c.x - target.x) + std::abs(c.y - target.y)); };
    // The largest difference between two costs in `open`. A slanted step away from the target adds 34 to the cost; one towards
    // the target subtracts 6.
    open.reset(slanted + 2 * straight + (2 * straight - slanted) * std::min(grid.columns, grid.rows),
               startCost + estimate(start));
    open.push(start, startCost + estimate(start));
    nodes[grid.index(start)] = startCost << stepBits;

    const auto stride = std::ptrdiff_t(grid.stride());
    std::vector<MapCell> way;
    int firstColumn = start.x, lastColumn = start.x;
    while (!open.empty()) {
        const MapCell here = open.pop();
        const u16* const word = &grid.words[grid.index(here)];
        u32* const node = &nodes[grid.index(here)];
        const int cost = int(*node >> stepBits);
        // A cell is pushed again when a cheaper way to it is found; the older entry turns up here
        // later and is skipped. Closing a cell clears its cost but keeps its step for `wayBack`.
        if (cost == 0) continue; // the cell is closed
        *node &= stepMask;
        firstColumn = std::min(firstColumn, here.x);
        lastColumn = std::max(lastColumn, here.x);
        if (here.stepsTo(target) <= reach) {
            way = wayBack(grid, start, here);
            break;
        }

        const auto offset = [&](Step step) { return steps[step].x * stride + steps[step].y; };
        const auto free = [&](Step step) { return (word[offset(step)] & stMapData::walkable) != 0; };
        const auto take = [&](Step step, int total) __attribute__((always_inline)) {
            node[offset(step)] = u32(total) << stepBits | step;
            open.push(here + steps[step], total + estimate(here + steps[step]));
        };
        const auto goStraight = [&](Step step) __attribute__((always_inline)) {
            // A closed cell has cost 0, which is never larger, so it isn't opened again. `unseen`
            // is larger than any real cost.
            if (int(node[offset(step)] >> stepBits) > cost + straight && free(step)) take(step, cost + straight);
        };
        const auto goSlanted = [&](Step step, Step across, Step along) __attribute__((always_inline)) {
            // Both cells beside a slanted step must be free, so the way cuts no corners. A cell
            // that already has a cost isn't improved here.
            if (node[offset(step)] == unseen && free(step) && free(across) && free(along)) take(step, cost + slanted);
        };
        goStraight(left);
        goSlanted(upLeft, left, up);
        goSlanted(downLeft, left, down);
        goStraight(right);
        goSlanted(upRight, right, up);
        goSlanted(downRight, right, down);
        goStraight(up);
        goStraight(down);
    }
    // Cells are stored column by column, and a visited cell changes only its own and the two
    // neighbouring columns. Resetting that span is enough for the next search, but it must wait
    // until `wayBack` has read the steps.
    std::fill(&nodes[grid.index({firstColumn - 1, -1})], &nodes[grid.index({lastColumn + 1, grid.rows})] + 1, unseen);
    return way;
}

std::vector<MapCell> ARoad::wayBack(const stMapData& grid, MapCell start, MapCell end) const {
    std::vector<MapCell> way{end};
    while (way.back() != start) way.push_back(way.back() - steps[nodes[grid.index(way.back())] & stepMask]);
    // This also happens if the start is already beside a marked target.
    if (way.size() == 1) way.push_back(start);
    std::ranges::reverse(way);
    return way;
}
