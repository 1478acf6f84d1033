#include "game/path/stMapData.h"

#include <stdexcept>

stMapData::stMapData(int columns, int rows, u16 everywhere) : columns(columns), rows(rows) {
    if (columns < 1 || rows < 1 || i64{columns} * rows > mostCells) throw std::runtime_error("a map has no cells or too many");
    words.resize(std::size_t(columns + 2) * stride());
    for (int x = 0; x < columns; ++x) std::fill_n(&words[index({x, 0})], rows, everywhere);
}

stMapData stMapData::read(std::span<const u8> file) {
    constexpr std::size_t columnsAt = 42, rowsAt = 44, head = 48;
    const auto word = [&](std::size_t at) { return u16(file[at] | file[at + 1] << 8); };
    if (file.size() < head || file.size() < head + std::size_t{2} * word(columnsAt) * word(rowsAt))
        throw std::runtime_error("the cell file is cut short");

    stMapData grid{word(columnsAt), word(rowsAt), 0};
    std::size_t at = head;
    for (int x = 0; x < grid.columns; ++x)
        for (int y = 0; y < grid.rows; ++y, at += 2) grid.set({x, y}, word(at));
    return grid;
}

void stMapData::set(MapCell cell, u16 flags) {
    if (contains(cell)) words[index(cell)] = flags;
}

void stMapData::mark(MapCell cell) {
    if (!isWalkable(cell)) return;
    set(cell, chflag(cell) & ~walkable);
    marked.push_back(cell);
}

bool stMapData::isMarked(MapCell cell) const { return std::ranges::find(marked, cell) != marked.end(); }
