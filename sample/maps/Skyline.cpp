/*
 * Projects a scene's triangles along one direction and keeps the greatest height per grid cell,
 * which `above` compares with a place on the same slanted line. `towards.z` must not be 0.
 */
#include "Skyline.h"

Skyline::Skyline(const Scene& scene, Vec towards, float pointsPerCell)
    : slant(towards * (1 / towards.z)), fine(pointsPerCell), width(int((scene.columns + 2 * margin) * fine)),
      height(int((scene.rows + 2 * margin) * fine)), tops(std::size_t(width) * height, -100) {
    for (const Triangle& triangle : scene.triangles()) {
        const Vec a = triangle.corners[0].at, b = triangle.corners[1].at, c = triangle.corners[2].at;
        rasterize(project(a), project(b), project(c), width, height, [&](int x, int y, float ofA, float ofB, float ofC) {
            // Cells without a triangle stay at -100.
            float& top = tops[y * width + x];
            top = std::max(top, a.z * ofA + b.z * ofB + c.z * ofC);
        });
    }
}
