#pragma once

#include "engine/display/geometry.h"
#include "game/path/MapCell.h"

// A map is measured in map pixels, which the stage shows larger by Stage::worldScale.
inline constexpr int CELL_WITDH = 56, CELL_HEIGHT = 40;
inline constexpr int TITLE_WIDTH = 256, TITLE_HEIGHT = 256; // of a picture tile

inline Point centreOfCell(MapCell c) { return {(float(c.x) + 0.5f) * CELL_WITDH, (float(c.y) + 0.5f) * CELL_HEIGHT}; }
inline MapCell cellAtPixel(Point p) { return {int(std::floor(p.x / CELL_WITDH)), int(std::floor(p.y / CELL_HEIGHT))}; }

// Columns and rows of tiles, the last ones included.
struct TileWindow {
    int left = 0, top = 0, right = -1, bottom = -1;
    bool operator==(const TileWindow&) const = default;
    bool contains(int column, int row) const { return column >= left && column <= right && row >= top && row <= bottom; }

    static TileWindow under(const Rect& mapPixels);
};

// What is seen of a map when the camera follows a point: the point lies one cell below the middle, so that a figure's body is in
// the middle, and nothing beyond the map's edge shows. A map smaller than the stage is centred.
struct MapCamera {
    MapCamera(Point followed, Point mapSize, Point stageSize);

    Rect seen;         // map pixels
    TileWindow window; // the tiles that are seen, and those that a few steps of the player can bring into view
};
