#pragma once

#include "space.h"

#include <functional>
#include <vector>

using Path = std::vector<Vec>;

Path rounded(Path corners);
Path beside(const Path&, float toTheRight);
Path ellipse(Vec centre, float radiusX, float radiusY);
// Calls the function at points of the path that are `step` apart, with the place and the path's direction there.
void along(const Path&, float step, const std::function<void(Vec, float degrees)>&);

// A number for every place of a map and its surroundings, computed once: a height, or the distance to the edge of a road.
class Field {
public:
    // `margin`: cells on each side of the map. `span`: cells along a side of the field, margins included. `detail`: values along a cell.
    static constexpr int margin = 8, span = 80, detail = 5;

    explicit Field(const std::function<float(Vec)>&);
    float operator()(Vec) const;

private:
    static constexpr int side = span * detail + 1;
    std::vector<float> values;
};

// Each path is the middle line of a band, such as a road. The z of its points is half the band's width there.
// The field is the distance to the nearest band, and below 0 on a band.
Field bands(const std::vector<Path>&);
// The approximate distance to an ellipse, below 0 inside.
float fromEllipse(Vec, Vec centre, float radiusX, float radiusY);
