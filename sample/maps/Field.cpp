/*
 * Shapes lines on a map and samples functions of place into grids. Paths can be smoothed, shifted
 * sideways or walked in even steps, and a set of them becomes a Field of distances. A Field calls
 * its function once per grid point while it is built; later reads only interpolate the stored
 * values.
 */
#include "Field.h"

// Each pass cuts the corners at a quarter and three quarters of each segment and keeps both ends,
// which doubles the number of points: 3 become 6, 12, then 24. The path must not be empty.
Path rounded(Path path) {
    for (int times = 0; times < 3; ++times) {
        Path cut{path.front()};
        for (std::size_t i = 1; i < path.size(); ++i)
            for (const float t : {0.25f, 0.75f}) cut.push_back(blend(path[i - 1], path[i], t));
        cut.push_back(path.back());
        path = std::move(cut);
    }
    return path;
}

Path beside(const Path& path, float toTheRight) {
    Path moved;
    for (std::size_t i = 0; i < path.size(); ++i) {
        const Vec way = path[std::min(i + 1, path.size() - 1)] - path[i ? i - 1 : 0];
        // The z is dropped, so a band's half width doesn't carry over to the shifted path.
        moved.push_back(Vec{path[i].x, path[i].y} + heading(angleOf(way) + 90) * toTheRight);
    }
    return moved;
}

Path ellipse(Vec centre, float radiusX, float radiusY) {
    Path path;
    for (int degrees = 0; degrees <= 360; degrees += 10) path.push_back(centre + heading(degrees) * Vec{radiusX, radiusY});
    return path;
}

void along(const Path& path, float step, const std::function<void(Vec, float)>& visit) {
    // The remainder is carried over corners, so the spacing stays even: with step 2 and segments 3
    // long, the visits are at 1 on the first and at 0 and 2 on the second. The step must be above
    // 0, or the loop wouldn't end.
    float next = step / 2;
    for (std::size_t i = 1; i < path.size(); ++i) {
        const Vec way = path[i] - path[i - 1];
        for (; next < length(way); next += step) visit(path[i - 1] + unit(way) * next, angleOf(way));
        next -= length(way);
    }
}

Field::Field(const std::function<float(Vec)>& value) {
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) values.push_back(value(Vec(x, y) * (1.f / detail) - Vec{margin, margin}));
}

float Field::operator()(Vec at) const {
    // Places outside get the value at the edge. The limit of 399.99 keeps the index at 399 or
    // less, so the neighbours to the right and below exist.
    const float x = std::clamp((at.x + margin) * detail, 0.f, side - 1.01f);
    const float y = std::clamp((at.y + margin) * detail, 0.f, side - 1.01f);
    const float *top = &values[int(y) * side + int(x)], *bottom = top + side, u = fraction(x), v = fraction(y);
    return (top[0] * (1 - u) + top[1] * u) * (1 - v) + (bottom[0] * (1 - u) + bottom[1] * u) * v;
}

Field bands(const std::vector<Path>& paths) {
    return Field{[&](Vec at) {
        constexpr Vec flat{1, 1, 0};
        float nearest = Field::span;
        for (const Path& path : paths)
            for (std::size_t i = 1; i < path.size(); ++i) {
                const Vec way = (path[i] - path[i - 1]) * flat;
                // The blend includes z, so a band can change its width between two points.
                const Vec foot = blend(path[i - 1], path[i], dot(at - path[i - 1], way) / dot(way, way));
                nearest = std::min(nearest, length((at - foot) * flat) - foot.z);
            }
        return nearest;
    }};
}

// Exact for a circle. Otherwise the smaller radius sets the scale: at the centre of an ellipse
// with radii 4 and 2, the result is -2.
float fromEllipse(Vec at, Vec centre, float radiusX, float radiusY) {
    return (length((at - centre) * Vec{1 / radiusX, 1 / radiusY}) - 1) * std::min(radiusX, radiusY);
}
