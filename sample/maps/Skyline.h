#pragma once

#include "Scene.h"

// Calls `cover(x, y, ofA, ofB, ofC)` for each grid cell whose centre is in the triangle, with the weights of the three corners.
template <class Cover> void rasterize(Vec a, Vec b, Vec c, int width, int height, Cover cover) {
    const float left = std::min({a.x, b.x, c.x}), right = std::max({a.x, b.x, c.x});
    const float top = std::min({a.y, b.y, c.y}), bottom = std::max({a.y, b.y, c.y});
    const float area = cross(b - a, c - a).z;
    if (std::abs(area) < 1e-6f) return;
    const Vec perB = Vec{c.y - a.y, a.x - c.x} * (1 / area), perC = Vec{a.y - b.y, b.x - a.x} * (1 / area);
    constexpr float seam = -1e-4f; // so that rounding leaves no gap between triangles
    const int firstX = std::max(0, whole(left + 0.5f)), endX = std::min(width, whole(right + 0.5f));
    for (int y = std::max(0, whole(top + 0.5f)), endY = std::min(height, whole(bottom + 0.5f)); y < endY; ++y)
        for (int x = firstX; x < endX; ++x) {
            const float dx = x + 0.5f - a.x, dy = y + 0.5f - a.y;
            const float ofB = dx * perB.x + dy * perB.y, ofC = dx * perC.x + dy * perC.y, ofA = 1 - ofB - ofC;
            if (ofA >= seam && ofB >= seam && ofC >= seam) cover(x, y, ofA, ofB, ofC);
        }
}

// Tells whether anything hides a place from the sun, from a part of the sky or from the eye.
class Skyline {
public:
    Skyline() = default;
    Skyline(const Scene&, Vec towards, float pointsPerCell);

    // How much higher than the place the thing is that hides it. 0 or less: nothing hides it.
    float above(Vec at) const {
        const Vec p = project(at);
        return tops[std::clamp(int(p.y), 0, height - 1) * width + std::clamp(int(p.x), 0, width - 1)] - at.z;
    }

private:
    static constexpr float margin = 6;
    Vec project(Vec at) const { return {(at.x - slant.x * at.z + margin) * fine, (at.y - slant.y * at.z + margin) * fine}; }

    Vec slant;
    float fine = 0;
    int width = 0, height = 0;
    std::vector<float> tops;
};
