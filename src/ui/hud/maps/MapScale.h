#pragma once

#include "engine/display/DisplayObject.h"
#include "game/map/MapCamera.h"

namespace hud {

// Converts between a map's cells and the points of its small picture.
class MapScale {
public:
    MapScale(Point pictureSize, Point mapSize) : factor{pictureSize.x / double(mapSize.x), pictureSize.y / double(mapSize.y)} {}

    Point cornerOf(MapCell cell) const { return onPicture(cell.x, cell.y); }
    Point centreOf(MapCell cell) const { return onPicture(cell.x + 0.5, cell.y + 0.5); }
    MapCell cellAt(Point p) const { return {int(p.x / (CELL_WITDH * factor.x)), int(p.y / (CELL_HEIGHT * factor.y))}; }

private:
    Point onPicture(double column, double row) const {
        return {float(std::trunc(column * CELL_WITDH * factor.x)), float(std::trunc(row * CELL_HEIGHT * factor.y))};
    }

    struct {
        double x, y;
    } factor;
};

inline void centreOn(DisplayObject& picture, Point at) {
    picture.setPosition(at - Point{picture.width(), picture.height()} * 0.5f);
}

inline constexpr Point markOffset{-1, -1}; // corrects the places of markers, path dots and the player's figure

}
