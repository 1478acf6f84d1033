#pragma once

#include "space.h"

#include <functional>
#include <vector>

using Path = std::vector<Vec>;

Path rounded(Path corners);
Path beside(const Path&, float toTheRight);
Path ellipse(Vec centre, float radiusX, float radiusY);
// Calls the function every `step` cells along the path, with the place and the path's direction there.
void along(const Path&, float step, const std::function<void(Vec, float degrees)>&);

// A number for every place of a map and its surroundings, such as the height of the land.
class Field {
public:
    // `span`: the field's width in cells, with a `margin` on both sides. `detail`: values along a cell.
    static constexpr int margin = 8, span = 80, detail = 5;

    explicit Field(const std::function<float(Vec)>&);
    float operator()(Vec) const;

private:
    static constexpr int side = span * detail + 1;
    std::vector<float> values;
};

// The distance to the nearest band, such as a road; below 0 on it. A path is a band's middle line, and the z of its points is
// half the band's width.
Field bands(const std::vector<Path>&);
// The approximate distance to an ellipse, below 0 inside.
float fromEllipse(Vec, Vec centre, float radiusX, float radiusY);
