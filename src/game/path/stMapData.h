#pragma once

#include "engine/runtime/types.h"
#include "game/path/MapCell.h"

// The cell grid of a map.
class stMapData {
public:
    static constexpr u16 walkable = 1, halfTransparent = 16; // the client ignores the other bits
    static constexpr int mostCells = 1 << 22;

    stMapData() = default;
    stMapData(int columns, int rows, u16 everywhere);        // throws for no cells or too many
    static stMapData read(std::span<const u8> inflatedFile); // throws if the file is damaged

    int wWidth() const { return columns; }
    int wHeight() const { return rows; }
    bool empty() const { return words.empty(); }
    bool contains(MapCell c) const { return c.x >= 0 && c.y >= 0 && c.x < columns && c.y < rows; }

    u16 chflag(MapCell c) const { return contains(c) ? words[index(c)] : 0; }
    bool isWalkable(MapCell c) const { return chflag(c) & walkable; }
    void set(MapCell, u16 flags);

    // Blocks a walkable cell. `ARoad` then leads to a cell beside it.
    void mark(MapCell);
    bool isMarked(MapCell) const;

private:
    friend class ARoad;
    // `words` holds the cells column by column, with a border of blocked cells, so `ARoad` doesn't check for the map's edge.
    std::size_t stride() const { return std::size_t(rows) + 2; }
    std::size_t index(MapCell c) const { return std::size_t(c.x + 1) * stride() + std::size_t(c.y + 1); }

    int columns = 0, rows = 0;
    std::vector<u16> words;
    std::vector<MapCell> marked;
};
