#pragma once

#include "engine/display/geometry.h"
#include "game/path/MapCell.h"

// In map pixels, which the stage enlarges by `Stage::worldScale`.
inline constexpr int CELL_WITDH = 56, CELL_HEIGHT = 40;
inline constexpr int TITLE_WIDTH = 256, TITLE_HEIGHT = 256; // of a picture tile

inline Point centreOfCell(MapCell c) { return {(float(c.x) + 0.5f) * CELL_WITDH, (float(c.y) + 0.5f) * CELL_HEIGHT}; }
inline MapCell cellAtPixel(Point p) { return {int(std::floor(p.x / CELL_WITDH)), int(std::floor(p.y / CELL_HEIGHT))}; }

struct TileWindow {
    int left = 0, top = 0, right = -1, bottom = -1;
    bool operator==(const TileWindow&) const = default;
    bool contains(int column, int row) const { return column >= left && column <= right && row >= top && row <= bottom; }

    static TileWindow under(const Rect& mapPixels);
};

// The part of a map that the stage shows. Its middle is one cell above the followed point, where a figure's body is. It stops at
// the map's edges.
struct MapCamera {
    MapCamera(Point followed, Point mapSize, Point stageSize);

    Rect seen;         // map pixels
    TileWindow window; // the seen tiles and some around them
};
