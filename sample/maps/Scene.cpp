/*
 * Collects a map's triangles and keeps a walkable flag for each cell beside them. Most shapes are
 * surface functions that `sheet` samples into a grid, giving it normals and texture lengths; its
 * triangles then pass through `add`, which applies the current frame. The constructor lays the
 * land and derives the flags from its height, and later marks overwrite them. Random places come
 * from one counter, so an extra roll changes all that follow.
 */
#include "Scene.h"

namespace {
constexpr int around = 5; // in cells; the land goes on this far outside the map
}

Scene::Scene(int across, int down, const Daylight& light, Field land, Material ground)
    : columns(across), rows(down), daylight(light), heights(std::move(land)) {
    const Vec size(columns + 2 * around, rows + 2 * around);
    const auto point = [&](float u, float v) {
        const Vec at = size * Vec{u, v} - Vec{around, around};
        return at + up(heights(at));
    };
    // Triangles point to their material, so it is kept first; a deque that grows at its end leaves
    // such pointers valid.
    sheet(int(size.x) * 4, int(size.y) * 4, point, {keep(std::move(ground)), {}});

    // Near the map's edge, a figure would be cut by the picture's edge.
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x)
            free.push_back(x > 0 && x < columns - 1 && y > 3 && y < rows - 1 && std::abs(heights({x + 0.5, y + 0.5})) < 0.2f);
}

bool Scene::isFree(Vec at) const {
    return at.x >= 0 && at.y >= 0 && at.x < columns && at.y < rows && free[int(at.y) * columns + int(at.x)];
}

// Slices of a sphere with equal height have equal area, so an even z makes all directions equally
// likely.
Vec Scene::anyWay() {
    const float z = roll(-1, 1);
    return heading(roll(0, 360)) * std::sqrt(1 - z * z) + up(z);
}

// One place per grid square, shifted by up to 85% of the spacing, so neighbours in a row stay at
// least 15% apart. Rolls made by `visit` alter the places after it.
void Scene::scatter(float spacing, const std::function<void(Vec)>& visit) {
    for (float y = -1; y < rows + around - 1; y += spacing)
        for (float x = -2; x < columns + 1; x += spacing) {
            const Vec at{x + roll(0, spacing * 0.85f), y + roll(0, spacing * 0.85f)};
            visit(at + up(heights(at)));
        }
}

void Scene::place(Vec at, float degrees, float scale, const std::function<void()>& build) {
    const Frame outer = frame;
    // The right side is worked out in full with the outer frame before it is replaced, so
    // placements nest: scale 0.5 inside scale 2 gives 1.
    frame = {onMap(at), turned(heading(degrees)), frame.scale * scale};
    build();
    frame = outer;
}

Vec Scene::turned(Vec a) const { return frame.east * a.x + Vec{-frame.east.y, frame.east.x} * a.y + up(a.z); }
Vec Scene::onMap(Vec a) const { return frame.origin + turned(a) * frame.scale; }

void Scene::add(Corner a, Corner b, Corner c, const Finish& finish) {
    Triangle triangle{{a, b, c}, finish.tint, &finish.material};
    // The scale is the same along all axes, so normals need only the turn.
    for (Corner& corner : triangle.corners) corner.at = onMap(corner.at), corner.normal = turned(corner.normal);
    shapes.push_back(triangle);
}

void Scene::sheet(int across, int down, const std::function<Vec(float, float)>& point, const Finish& finish) {
    std::vector<Corner> grid;
    for (int j = 0; j <= down; ++j)
        for (int i = 0; i <= across; ++i) grid.push_back({point(float(i) / across, float(j) / down), {}});
    // Beyond the edge this returns the edge corner itself, so differences there become one-sided
    // instead of reading outside the grid.
    const auto at = [&](int i, int j) -> Corner& {
        return grid[std::clamp(j, 0, down) * (across + 1) + std::clamp(i, 0, across)];
    };
    for (int j = 0; j <= down; ++j)
        for (int i = 0; i <= across; ++i) {
            Corner& corner = at(i, j);
            // At a tip, all points of a row are the same, so the next row gives the direction.
            const int row = length(at(i + 1, j).at - at(i - 1, j).at) > 1e-5f ? j : j ? j - 1 : 1;
            corner.normal = unit(cross(at(i + 1, row).at - at(i - 1, row).at, at(i, j + 1).at - at(i, j - 1).at));
            // Lengths add up from the left and upper neighbours, so corners must be visited in
            // this order. In the first column the neighbour is the corner itself and u stays 0;
            // likewise v in the first row. The frame's scale isn't included.
            corner.u = at(i - 1, j).u + length(corner.at - at(i - 1, j).at);
            corner.v = at(i, j - 1).v + length(corner.at - at(i, j - 1).at);
        }
    // The normals must point towards the eye.
    const auto addSeen = [&](Corner a, Corner b, Corner c) {
        // `toEye` is a direction on the map, so the face must be turned before the comparison. The
        // corners are copies: flipping them leaves the grid's normals as they are for the
        // neighbouring triangles.
        if (dot(turned(cross(b.at - a.at, c.at - a.at)), toEye) < 0)
            for (Corner* corner : {&a, &b, &c}) corner->normal = corner->normal * -1;
        add(a, b, c, finish);
    };
    for (int j = 0; j < down; ++j)
        for (int i = 0; i < across; ++i) {
            // Both halves list their corners in the same sense as the cross product for the
            // normals, so one test of the face decides for its corners too.
            addSeen(at(i, j), at(i + 1, j), at(i + 1, j + 1));
            addSeen(at(i, j), at(i + 1, j + 1), at(i, j + 1));
        }
}

void Scene::panel(Vec corner, Vec across, Vec down, const Finish& finish) {
    sheet(
        1, 1, [&](float u, float v) { return corner + across * u + down * v; }, finish);
}

// `foot` is the middle of the base. Only the top and four sides are made, no underside.
void Scene::box(Vec foot, Vec size, const Finish& finish) {
    const Vec x{size.x, 0}, y{0, size.y}, z = up(size.z), corner = foot - (x + y) * 0.5;
    // The grain of wood runs along the longer side.
    const auto face = [&](Vec from, Vec a, Vec b) {
        length(a) > length(b) ? panel(from, a, b, finish) : panel(from, b, a, finish);
    };
    face(corner + z, x, y);
    for (const Vec side : {Vec{}, y}) face(corner + side, x, z);
    for (const Vec side : {Vec{}, x}) face(corner + side, y, z);
}

void Scene::lathe(Vec foot, const Path& outline, int sides, const Finish& finish) {
    const int steps = int(outline.size()) - 1;
    const auto point = [&](float side, int step) {
        // The half side turns a body with 4 sides so that its corners are at 45, 135, 225 and 315
        // degrees and its faces lie along the axes.
        return foot + heading((side + 0.5f) * 360 / sides) * outline[step].x + up(outline[step].y);
    };
    // A single sheet shares corners between faces, which smooths the normals. Below, each face is
    // a sheet of its own, so its normals stay separate and the edges look sharp.
    if (sides > 8)
        return sheet(
            sides, steps, [&](float u, float v) { return point(u * sides, std::lround(v * steps)); }, finish);
    for (int side = 0; side < sides; ++side)
        for (int step = 0; step < steps; ++step)
            sheet(
                1, 1, [&](float u, float v) { return point(side + u, step + int(v)); }, finish);
}

// The first and last rows shrink to a point at the poles, where `sheet` takes the direction from
// the next row.
void Scene::ball(Vec centre, Vec radii, const Finish& finish) {
    sheet(
        10, 6, [&](float u, float v) { return centre + (heading(u * 360) * std::sin(v * pi) + up(std::cos(v * pi))) * radii; },
        finish);
}

void Scene::tube(const Path& path, float firstRadius, float lastRadius, const Finish& finish) {
    const int steps = int(path.size()) - 1;
    // A fixed direction to measure the rings against, so that they don't twist along the path. It
    // must not be parallel to the path, where the cross product would vanish, so steep paths use
    // the y axis. The path needs at least two points.
    const Vec overall = unit(path.back() - path.front()), aside = std::abs(overall.z) > 0.8f ? Vec{0, 1} : up(1);
    const auto point = [&](float u, float v) {
        const int i = int(std::lround(v * steps));
        const Vec way = unit(path[std::min(i + 1, steps)] - path[std::max(i - 1, 0)]);
        const Vec side = unit(cross(way, aside)), round = heading(u * 360);
        return path[i] + (side * round.x + cross(way, side) * round.y) * std::lerp(firstRadius, lastRadius, v);
    };
    // Thin tubes get fewer sides. The choice uses the radius before the frame's scale.
    sheet(firstRadius > 0.12f ? 9 : firstRadius > 0.04f ? 5 : 3, steps, point, finish);
}

// Two triangles share the middle line and are widest at 45% of the length. They skip `sheet`, so
// the given normal is never flipped towards the eye.
void Scene::leaf(Vec stalk, Vec toTip, Vec toSide, Vec normal, Vec color) {
    const Vec widest = stalk + toTip * 0.45;
    for (const Vec edge : {widest + toSide, widest - toSide})
        add({stalk, normal}, {edge, normal}, {stalk + toTip, normal}, {made::foliage, color});
}

void Scene::blade(Vec foot, Vec toTip, float width, Vec color) {
    // Leaning the normal from upright towards the tip lets the light vary with the way a blade
    // bends.
    const Vec half{width / 2, 0}, normal = unit(up(1) + unit(toTip) * 0.5);
    add({foot - half, normal}, {foot + half, normal}, {foot + toTip, normal}, {made::foliage, color});
}

void Scene::mark(Vec centre, float width, float depth, bool walkable) {
    const Vec middle = onMap(centre), south = turned({0, 1});
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x) {
            // Doubling the offset lets it be compared with full widths, and dividing by the scale
            // returns it to the builder's units: at scale 1, a width of 2 covers cell centres up
            // to 1 away.
            const Vec off = (Vec{x + 0.5, y + 0.5} - middle) * (2 / frame.scale);
            const bool covered = std::abs(dot(off, frame.east)) <= width && std::abs(dot(off, south)) <= depth;
            // The middle's own cell counts even if the shape is too small to reach a cell centre.
            if (covered || (x == whole(middle.x) && y == whole(middle.y))) free[y * columns + x] = walkable;
        }
}
