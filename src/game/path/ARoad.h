#pragma once

#include "game/path/stMapData.h"

// The search for a way across one map: A* with 10 for a straight step and 14 for a slanted one, which never cuts a corner. Its
// estimate, 10 for every column and row that remain, is too high on purpose: the way is found faster but isn't always the shortest.
// It keeps its working memory from one search to the next.
class ARoad {
public:
    // The cells from `start` to `target`, both included, so at least two: if they are the same cell, it is there twice. Empty if there is
    // no way. `start` may be blocked.
    std::vector<MapCell> searchRoad(const stMapData&, MapCell start, MapCell target);

private:
    // The open cells by their estimated cost. Costs are small whole numbers that lie close together, so a ring of stacks, one for
    // each cost, does in constant time what a heap would.
    class OpenCells {
    public:
        void reset(int spread, int firstCost); // spread: by how much two costs that are in it at the same time can differ
        void push(MapCell, int cost);
        MapCell pop(); // one of the cheapest
        bool empty() const { return count == 0; }

    private:
        struct Entry {
            MapCell cell;
            u32 below; // 0: nothing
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
    std::vector<u32> nodes; // in the order of the grid's cells; all unseen between searches
};
