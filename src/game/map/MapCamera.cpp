/*
 * Works out which part of a map the stage shows and which picture tiles that takes. The
 * constructor places the seen rectangle first, then picks tiles around the followed cell and
 * widens that window to whatever the rectangle touches.
 */
#include "game/map/MapCamera.h"

#include "engine/display/Stage.h"

#include <utility>

namespace {

// A map smaller than the view is centred, so the result is negative: (300 - 500) / 2 = -100.
float firstSeen(float middle, float seen, float map) {
    return map < seen ? (map - seen) / 2 : std::clamp(middle - seen / 2, 0.f, map - seen);
}

// The first and the last of `span` + 1 tiles around a pixel.
std::pair<int, int> tilesAround(int pixel, int tile, int span, int lastOfMap) {
    // At the map's end the window shifts back instead of shrinking: pixel 2000 with tile 256, span
    // 4 and last tile 8 gives first 5, last 8, and so 4 to 8.
    const int first = std::max(0, int(float(pixel) / float(tile) - float(span) / 2));
    const int last = std::min(first + span, lastOfMap);
    return {std::max(0, last - span), last};
}

}

TileWindow TileWindow::under(const Rect& area) {
    if (area.empty()) return {};
    return {int(area.x / TITLE_WIDTH), int(area.y / TITLE_HEIGHT), int(std::ceil(area.right() / TITLE_WIDTH)) - 1,
            int(std::ceil(area.bottom() / TITLE_HEIGHT)) - 1};
}

MapCamera::MapCamera(Point followed, Point mapSize, Point stageSize) {
    const Point size = stageSize * (1 / Stage::worldScale), middle = followed - Point{0, CELL_HEIGHT};
    seen = {firstSeen(middle.x, size.x, mapSize.x), firstSeen(middle.y, size.y, mapSize.y), size.x, size.y};

    const Rect map{0, 0, mapSize.x, mapSize.y};
    const TileWindow all = TileWindow::under(map), needed = TileWindow::under(seen.shared(map));
    const MapCell cell = cellAtPixel(middle);
    const auto [left, right] = tilesAround(cell.x * CELL_WITDH, TITLE_WIDTH, int(size.x / TITLE_WIDTH) + 2, all.right);
    const auto [top, bottom] = tilesAround(cell.y * CELL_HEIGHT, TITLE_HEIGHT, int(size.y / TITLE_HEIGHT) + 1, all.bottom);
    // On a tablet the stage is taller, and may show more tiles than `tilesAround` returns.
    window = {std::min(left, needed.left), std::min(top, needed.top), std::max(right, needed.right),
              std::max(bottom, needed.bottom)};
}
