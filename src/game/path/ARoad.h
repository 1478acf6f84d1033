#pragma once

#include "game/path/stMapData.h"

// Finds a way across one map with A*. The estimate of the remaining cost is too high on purpose: the search is faster, but the
// way isn't always the shortest.
class ARoad {
public:
    // Returns the cells from `start` to `target`, both included; empty if there is no way. If `stMapData::mark` has blocked
    // `target`, the way ends beside it. If both are the same cell, it is returned twice. `start` may be blocked.
    std::vector<MapCell> searchRoad(const stMapData&, MapCell start, MapCell target);

private:
    // The cells that the search has still to visit: a stack of them for each estimated total cost. This is faster than a heap.
    class OpenCells {
    public:
        void reset(int spread, int firstCost); // spread: the largest difference between the costs of two open cells
        void push(MapCell, int cost);
        MapCell pop(); // one of the cheapest
        bool empty() const { return count == 0; }

    private:
        struct Entry {
            MapCell cell;
            u32 below; // the next entry of the stack; 0: none
        };
        u32& top(int cost) { return tops[std::size_t(cost / 2) & mask]; } // all costs are even
        std::vector<Entry> entries;
        std::vector<u32> tops;
        std::size_t mask = 0, count = 0;
        u32 spare = 0; // the top of a stack of free entries
        int lowest = 0;
    };

    std::vector<MapCell> wayBack(const stMapData&, MapCell start, MapCell end) const;

    OpenCells open;
    std::vector<u32> nodes; // in the order of the grid's cells; all `unseen` between searches
};
