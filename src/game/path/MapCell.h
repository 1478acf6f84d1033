#pragma once

#include "engine/runtime/BaseFunctions.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <limits>

// A cell of a map. x grows to the right and y downwards.
struct MapCell {
    int x = 0, y = 0;
    bool operator==(const MapCell&) const = default;
    MapCell operator+(MapCell o) const { return {x + o.x, y + o.y}; }
    MapCell operator-(MapCell o) const { return {difference(x, o.x), difference(y, o.y)}; }

    MapCell ahead(int direction, int distance = 1) const {
        const MapStep step = directionSteps[std::size_t(direction)];
        return {x + step.x * distance, y + step.y * distance};
    }
    int directionTo(MapCell o) const { return CalcTitleDir(x, y, o.x, o.y); }
    int stepsTo(MapCell o) const { // if nothing blocks the way
        const MapCell apart = o - *this;
        return std::max(std::abs(apart.x), std::abs(apart.y));
    }
    std::int64_t squaredDistanceTo(MapCell o) const {
        const std::int64_t across = difference(o.x, x), down = difference(o.y, y);
        return across * across + down * down;
    }

private:
    // Saturates, because a damaged table may have any numbers.
    static int difference(int a, int b) {
        constexpr std::int64_t most = std::numeric_limits<int>::max();
        return int(std::clamp(std::int64_t{a} - b, -most, most));
    }
};

// Whether a cell lies inside a polygon, or on its right or lower border.
template <class Corners> bool isBlockpoint(const Corners& corners, MapCell cell) {
    bool inside = false;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const auto &a = corners[i], &b = corners[(i + 1) % corners.size()];
        if (cell.y <= std::min(a.y, b.y) || cell.y > std::max(a.y, b.y)) continue;
        const double crossing = (double(cell.y) - a.y) * (double(b.x) - a.x) / (double(b.y) - a.y) + a.x;
        inside ^= cell.x <= int(crossing);
    }
    return inside;
}
