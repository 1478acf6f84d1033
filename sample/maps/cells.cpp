/*
 * Floods the map from the entrance in four directions and marks each free cell it reaches, testing
 * against a skyline seen from the eye whether a figure there would be hidden.
 */
#include "cells.h"

#include "Skyline.h"

namespace {

// Also true if only the ground is hidden: the figure would seem to stand on a roof.
bool hidesFigure(const Skyline& fromEye, Vec feet) {
    int hidden = 0, hiddenGround = 0;
    for (const float x : {-0.25f, 0.f, 0.25f}) {
        for (const float z : {0.3f, 0.8f, 1.3f, 1.8f}) hidden += fromEye.above(feet + Vec{x, 0, z}) > 0.3f;
        hiddenGround += fromEye.above(feet + Vec{x, 0, 0}) > 1.5f;
    }
    // Five of the figure's twelve sample points are enough.
    return hidden >= 5 || hiddenGround == 3;
}

}

std::vector<std::string> cellPlan(const Scene& scene, Vec entrance) {
    const Skyline fromEye{scene, toEye, 16};
    std::vector plan(scene.rows, std::string(scene.columns, '#'));
    for (Path waiting{entrance}; !waiting.empty();) {
        const Vec at = waiting.back();
        waiting.pop_back();
        // `isFree` is asked first and must be false outside the map, since the plan is indexed
        // unchecked.
        if (!scene.isFree(at) || plan[int(at.y)][int(at.x)] != '#') continue;
        plan[int(at.y)][int(at.x)] = hidesFigure(fromEye, at) ? 'o' : '.';
        for (const Vec step : {Vec{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) waiting.push_back(at + step);
    }
    return plan;
}
