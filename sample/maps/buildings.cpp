/*
 * Builds the sample maps' buildings, bridges, walls and fences out of simple shapes added to a
 * Scene. The public functions set up a local frame with `place` or `between` and fill it with
 * shared parts such as `storey`, `steps`, `board` and `Roof`, so the numbers inside are relative
 * to the building's own middle and turn. In that frame y grows towards the front and z upwards.
 * Footprints are marked apart from the shapes, with `block` for obstacles and `open` for bridges.
 */
#include "buildings.h"

namespace {

const Finish marble{made::stone, hue(0xc4c2b6)}, brick{made::masonry, hue(0x8a9090)};
const Finish whitewash{made::plaster, hue(0xe8e0cc)}, red{made::lacquer, tint::vermilion}, gilt{made::metal, hue(0xd8a848)};
const Finish painted{made::lacquer, hue(0x2c6a70)};

// A curved roof with upturned corners. `hip`: how deep the slopes at its two ends are; above them are gables.
struct Roof {
    // Both halves include the overhang. `hip` goes from 0, a plain gabled roof, to `halfDepth`,
    // where all four sides slope. It must not exceed `halfWidth`, or the end slopes would cross.
    float halfWidth, halfDepth, rise, hip;
    Vec color;

    // A point of a slope, `in` cells from its lower edge. That edge is 2 * `half` long, and `out` from the roof's middle.
    Vec point(float half, float out, float across, float in) const {
        // `corner` is 1 on the slope's end and falls to 0 at 1.7 cells from it. That end moves
        // inwards up to the hip: with `half` 4 and `hip` 1.25 it is at 4 for `in` 0, at 3.5 for
        // 0.5, and at 2.75 from 1.25 on.
        const float t = in / halfDepth, corner = std::max(0.f, 1 - (half - std::min(in, hip) - std::abs(across)) / 1.7f);
        const float lift = std::min(0.55f, halfDepth * 0.25f) * corner * corner * (1 - t) * (1 - t);
        // A line mixed with a parabola makes the roof sag: halfway up, 0.225 + 0.1375 gives about
        // 0.36 of `rise`. The lift is gone at the ridge, so both sides meet there at exactly
        // `rise`.
        return {across, out - in, rise * (0.45f * t + 0.55f * t * t) + lift};
    }

    template <class Point> static Path line(Point point) {
        Path path;
        for (int i = 0; i <= 6; ++i) path.push_back(point(i / 6.f));
        return path;
    }

    // Tiles one side from its lower edge up to `run`. The end slopes use it with width and depth
    // swapped; `point` still divides by `halfDepth`, so both kinds have the same height at the
    // same `in` and meet along the hip.
    void slope(Scene& s, float half, float out, float run) const {
        const auto at = [&](float side, float in) { return point(half, out, side * (half - std::min(in, hip)), in); };
        s.sheet(20, 6, [&](float u, float v) { return at(2 * u - 1, v * run); }, {made::tiles, color * 0.6});
        s.sheet(
            20, 1, [&](float u, float v) { return at(2 * u - 1, 0.04) - up(0.16 * v); }, darkWood);
        const int ribs = int(half * 2 / 0.27f);
        for (int i = 0; i < ribs; ++i) {
            // A rib that starts 0.5 from the end climbs only 0.5 cells, because there it meets the
            // hip. Those farther in than `hip` go the full `run`.
            const float across = ((i + 0.5f) / ribs * 2 - 1) * half, left = half - std::abs(across),
                        end = left < hip ? left : run;
            s.tube(line([&](float t) { return point(half, out, across, t * end); }), 0.075, 0.075,
                   {made::tiles, color * s.roll(0.9, 1.15)});
            s.box(point(half, out, across, 0) - up(0.06), {0.12, 0.05, 0.12}, {made::plain, color * 1.7});
        }
    }

    // Adds the two edges of the front side and the half of the ridge towards +x. `build` calls it
    // again after a half turn for the rest.
    void ridges(Scene& s) const {
        const Finish ridge{made::lacquer, color * 1.15};
        for (const float side : {-1, 1}) {
            const auto edge = [&](float in) {
                return point(halfWidth, halfDepth, side * (halfWidth - std::min(in, hip)), in) + up(0.1);
            };
            // Above the hip the edge runs beside the gable, below it diagonally to the corner. A
            // part without length is left out.
            if (hip < halfDepth) s.tube(line([&](float t) { return edge(std::lerp(hip, halfDepth, t)); }), 0.125, 0.125, ridge);
            if (hip > 0) s.tube(line([&](float t) { return edge(t * hip); }), 0.1, 0.125, ridge);
            s.tube({edge(0.1), edge(0) + Vec{side * 0.1, 0.1, 0.08}, edge(0) + Vec{side * 0.17, 0.17, 0.3}}, 0.11, 0.03, ridge);
        }
        const float end = halfWidth - hip;
        // If `hip` equals `halfWidth`, the slopes meet in a point, and a finial takes the place of
        // the ridge.
        if (end < 0.1f) return s.lathe(up(rise), {{0.3, 0}, {0.1, 0.25}, {0.22, 0.45}, {0.1, 0.65}, {0, 0.95}}, 10, gilt);
        s.box({end / 2, 0, rise - 0.05}, {end, 0.2, 0.3}, {made::stone, color * 0.9});
        s.tube({{0, 0, rise + 0.28}, {end, 0, rise + 0.28}}, 0.1, 0.1, ridge);
        s.tube(rounded({{end - 0.3, 0, rise + 0.1},
                        {end + 0.3, 0, rise + 0.3},
                        {end + 0.1, 0, rise + 0.8},
                        {end - 0.2, 0, rise + 0.65}}),
               0.19, 0.04, ridge);
        // Each column of the sheet reaches up to the roof's own height at that depth, so the gable
        // follows the sagging curve.
        const auto gable = [&](float u, float v) {
            const float y = (2 * u - 1) * (halfDepth - hip);
            return Vec{end - 0.3, y, v * point(halfWidth, halfDepth, 0, halfDepth - std::abs(y)).z};
        };
        if (hip < halfDepth) s.sheet(8, 1, gable, hip > 0 ? red : whitewash);
    }

    void build(Scene& s, Vec at) const {
        // Two half turns cover all sides. Each adds a long slope, and an end slope unless `hip` is
        // 0 and it would have no area.
        for (const float turn : {0, 180})
            s.place(at, turn, 1, [&] {
                slope(s, halfWidth, halfDepth, halfDepth);
                if (hip > 0) s.place({}, 90, 1, [&] { slope(s, halfDepth, halfWidth, hip); });
                ridges(s);
            });
    }
};

void column(Scene& s, Vec foot, float height, const Finish& finish) {
    s.lathe(foot, {{0.24, 0}, {0.27, 0.1}, {0.2, 0.22}, {0, 0.22}}, 10, granite);
    s.tube({foot, foot + up(height)}, 0.16, 0.15, finish);
}

void window(Scene& s, Vec foot, float width, float height, Vec frame) {
    s.box(foot - up(0.08), {width + 0.16, 0.1, height + 0.16}, {made::timber, frame});
    // The frame's face is at 0.05, so at 0.06 the lattice lies just in front of it.
    s.panel(foot + Vec{-width / 2, 0.06}, {width, 0}, up(height), {made::lattice, frame * 0.7});
}

void door(Scene& s, Vec foot, Vec frame) {
    // This dark back shows between the leaves, which start 0.03 to either side of the middle.
    s.box(foot, {1.6, 0.08, 2.2}, {made::timber, frame * 0.35});
    for (const float side : {-1, 1}) {
        s.box(foot + Vec{side * 0.37, 0.04}, {0.68, 0.08, 2.1}, {made::timber, frame * 1.2});
        window(s, foot + Vec{side * 0.37, 0.06, 1.1}, 0.46, 0.85, frame);
        s.ball(foot + Vec{side * 0.12, 0.12, 0.9}, {0.055, 0.055, 0.055}, gilt);
    }
}

// Puts up plain walls, then dresses the front and both ends with columns and windows; the back
// gets none. `depth` must be at least 2.1, because the column places are divided by the number of
// bays.
void storey(Scene& s, Vec foot, float width, float depth, float height, Vec frame, bool withDoor) {
    s.box(foot, {width, depth, height}, whitewash);
    s.box(foot, {width + 0.08, depth + 0.08, 0.65}, brick);
    s.box(foot + up(height - 0.75), {width + 0.14, depth + 0.14, 0.25}, {made::timber, frame});
    for (const int turn : {0, 90, 270})
        s.place(foot, turn, 1, [&] {
            const float span = turn ? depth : width, out = (turn ? width : depth) / 2;
            // The bitwise or makes the front's number of bays odd, so that one is in the middle
            // for the door: a width of 5 gives 2 | 1 = 3. At the ends `!turn` is 0 and changes
            // nothing.
            const int bays = int(span / 2.1f) | !turn;
            for (int i = 0; i <= bays; ++i) column(s, {span * i / bays - span / 2, out}, height, {made::lacquer, frame});
            for (int i = 0; i < bays; ++i) {
                const Vec middle{span * (i + 0.5) / bays - span / 2, out};
                // Windows leave 0.8 of each bay for the columns. Low storeys shorten them: a
                // height of 2.2 gives 0.7.
                if (withDoor && !turn && i == bays / 2) door(s, middle + Vec{0, 0.04}, frame);
                else window(s, middle + up(0.95), std::min(1.3f, span / bays - 0.8f), std::min(1.05f, height - 1.5f), frame);
            }
        });
}

void steps(Scene& s, Vec foot, float width, float height) {
    // The lower step is the deeper one, and both are centred on `foot`. A height of 0.36 gives
    // 0.24 and 0.12, reaching out 0.35 and 0.7.
    for (int i = 1; i <= 2; ++i) s.box(foot, {width, 0.7 * i, height * (3 - i) / 3}, granite);
}

// `build` makes a thing along the x axis, with its middle at 0. This moves it between the two points.
void between(Scene& s, Vec from, Vec to, const std::function<void(float length)>& build) {
    s.place((from + to) * 0.5, angleOf(to - from), 1, [&] { build(length(to - from)); });
}

Path posts(const Path& path, float step) {
    Path places;
    along(path, step, [&](Vec at, float) { places.push_back(at); });
    return places;
}

void battlements(Scene& s, float span, float depth, float height) {
    // Rounding down keeps the gaps at least 0.37 wide: 9 cells get 8 blocks, 1.125 apart. A span
    // under 1.05 gets none.
    const int count = int(span / 1.05f);
    for (const float y : {-depth / 2 + 0.1f, depth / 2 - 0.1f}) {
        s.box({0, y, height - 0.15}, {span, 0.42, 0.15}, granite);
        s.box({0, y, height}, {span, 0.3, 0.3}, brick);
        for (int i = 0; i < count; ++i) s.box({span * (i + 0.5) / count - span / 2, y, height + 0.3}, {0.68, 0.3, 0.4}, brick);
    }
}

}

void lantern(Scene& s, Vec centre) {
    s.ball(centre, {0.25, 0.25, 0.25}, {made::shining, hue(0xe83018)});
    for (const float z : {-0.28f, 0.21f}) s.lathe(centre + up(z), {{0.11, 0}, {0.11, 0.07}, {0, 0.07}}, 8, gilt);
    s.tube({centre - up(0.62), centre + up(0.55)}, 0.035, 0.012, red);
    s.lamp(centre + Vec{0, 0.2}, hue(0xff8840) * 1.3, 2.2);
}

void board(Scene& s, Vec centre, float width, float height, const std::string& words, Vec color) {
    // It leans back, so that it can be read from above.
    const Vec down{0, height * 0.3, -height * 0.954};
    // 0.3 and 0.954 are the parts of a unit vector, so the leaning panel keeps its `height`. The
    // lettering gets the same size as the panel, so that the two match.
    s.panel(centre - Vec{width / 2, 0} - down * 0.5, {width, 0}, down, {s.keep(lettering(words, width, height)), color});
}

void house(Scene& s, Vec at, float degrees, const House& plan) {
    constexpr float plinth = 0.36, height = 3.45, eave = 0.75;
    s.place(at, degrees, 1, [&] {
        const float w = plan.width, d = plan.depth;
        s.block({}, w + 0.8f, d + 0.8f);
        s.box({}, {w + 0.8, d + 0.8, plinth - 0.1}, brick);
        s.box(up(plinth - 0.1), {w + 0.95, d + 0.95, 0.1}, granite);
        steps(s, {0, d / 2 + 0.45}, 2.2, plinth);
        storey(s, up(plinth), w, d, height, plan.frame, true);
        const float top = plinth + height - 0.2f, halfDepth = d / 2 + eave;
        if (plan.storeys > 1) {
            // The lower roof slopes on all sides. The smaller upper storey stands through it, and
            // the upper roof overhangs that storey by 0.85 all round. More than two storeys still
            // give two.
            Roof{w / 2 + eave, halfDepth, 1.5, halfDepth, plan.tiles}.build(s, up(top));
            storey(s, up(top + 0.1), w - 1.3f, d - 1.1f, 2.7, plan.frame, false);
            Roof{w / 2 + 0.2f, halfDepth - 0.45f, 1.6, 1.1, plan.tiles}.build(s, up(top + 2.7));
        } else {
            // Without a sign the house gets plain gables. They are set back 0.3 from an overhang
            // of 0.32, and so stand 0.02 outside the end walls.
            const float hip = plan.sign.empty() ? 0 : 1.25;
            Roof{w / 2 + (hip > 0 ? eave : 0.32f), halfDepth, d * 0.42f, hip, plan.tiles}.build(s, up(top));
        }
        for (const float side : {-1, 1}) lantern(s, {side * 1.65, halfDepth - 0.05, top - 0.62});
        if (!plan.sign.empty()) board(s, {0, halfDepth + 0.12, top - 0.3}, 2.3, 0.8, plan.sign, hue(0x1c2438));
    });
}

void pavilion(Scene& s, Vec at, float degrees) {
    s.place(at, degrees, 1, [&] {
        s.block({}, 3.6, 3.6);
        s.box(up(-1), {3.8, 3.8, 1.3}, brick);
        steps(s, {0, 1.9}, 1.8, 0.3);
        s.lathe(up(0.3), {{0.3, 0}, {0.2, 0.6}, {0.6, 0.62}, {0.6, 0.74}, {0, 0.74}}, 8, marble);
        for (const int turn : {0, 90, 180, 270})
            s.place({}, turn, 1, [&] {
                column(s, {1.5, 1.5, 0.3}, 3.1, red);
                s.box({0, 1.5, 2.8}, {3, 0.14, 0.4}, painted);
                // Returning here leaves the front without a railing.
                if (turn == 0) return lantern(s, {0, 2.1, 2.6});
                for (const float z : {0.55f, 1.f}) s.box({0, 1.5, z}, {3, 0.1, 0.08}, red);
                for (int i = -3; i <= 3; ++i) s.box({i * 0.38, 1.5, 0.55}, {0.06, 0.06, 0.45}, red);
            });
        Roof{2.3, 2.3, 1.9, 2.3, tint::teal}.build(s, up(3.25));
    });
}

void pagoda(Scene& s, Vec at, float degrees) {
    s.place(at, degrees, 1, [&] {
        s.block({}, 5, 5);
        s.box({}, {5, 5, 0.45}, brick);
        steps(s, {0, 2.5}, 2, 0.45);
        float z = 0.45;
        for (int level = 0; level < 4; ++level) {
            const float side = 3.6f - level * 0.45f, height = level ? 2.2 : 3, half = side / 2 + 0.8f;
            storey(s, up(z), side, side, height, tint::vermilion, level == 0);
            // Each roof and the storey above it start 0.1 below the top of the walls, so the parts
            // overlap: the levels start at 0.45, 3.35, 5.45 and 7.55. A lower roof's finial ends
            // 2.05 above the roof's foot, inside the next storey, which is 2.2 high.
            z += height - 0.1f;
            Roof{half, half, level == 3 ? 1.7f : 1.1f, half, tint::ochre}.build(s, up(z));
        }
    });
}

void archway(Scene& s, Vec at, float degrees, const std::string& name) {
    s.place(at, degrees, 1, [&] {
        for (const float side : {-1, 1}) {
            for (const float x : {side * 1.9f, side * 3.5f}) {
                s.box({x, 0}, {0.55, 0.9, 0.7}, granite);
                s.tube({{x, 0}, {x, 0, std::abs(x) < 2 ? 4.7 : 3.4}}, 0.2, 0.18, red);
                // Blocks just the pillar's foot; the inner two leave 3.4 cells between them.
                s.block({x, 0}, 0.4, 0.5);
            }
            s.box({side * 2.75, 0, 2.6}, {2.1, 0.24, 0.36}, painted);
            Roof{1.2, 0.7, 0.5, 0.5, tint::teal}.build(s, {side * 3, 0, 3.35});
            lantern(s, {side * 2.7, 0.2, 2.05});
        }
        for (const float z : {3.f, 4.1f}) s.box(up(z), {4.3, 0.28, 0.34}, painted);
        board(s, {0, 0.4, 3.65}, 2.5, 0.9, name, hue(0x1c2438));
        Roof{2.6, 0.8, 0.6, 0.6, tint::teal}.build(s, up(4.75));
    });
}

void gateTower(Scene& s, Vec at, float degrees, const std::string& name) {
    constexpr float width = 9, depth = 4, height = 4.6, opening = 1.55, shoulder = 1.8;
    s.place(at, degrees, 1, [&] {
        s.block({}, width, depth);
        // Follows the half circle from right to left as u goes from 0 to 1. Its top is at 1.8 +
        // 1.55 = 3.35.
        const auto arch = [&](float u) { return Vec{opening * std::cos(u * pi), 0, shoulder + opening * std::sin(u * pi)}; };
        for (const float side : {-1, 1}) {
            const Vec face{0, side * depth / 2};
            s.box({side * (width / 2 + opening) / 2, 0}, {width / 2 - opening, depth, height}, brick);
            // The boxes beside the opening leave the face above the arch bare. This fills it, from
            // the curve at v = 0 to the straight top at v = 1.
            s.sheet(
                12, 1,
                [&](float u, float v) {
                    return face + blend(arch(u), {arch(u).x, 0, height}, v);
                },
                brick);
            // The doors are slightly higher than the arch and stand 0.8 behind its face, which
            // hides their square corners.
            s.box({side * 0.8, 1.2}, {1.56, 0.14, 3.4}, red);
            // Five rows of four studs. `i / 4` is an integer division, so it gives the row before
            // it is multiplied.
            for (int i = 0; i < 20; ++i)
                s.ball({side * (0.25 + i % 4 * 0.35), 1.28, 0.35 + i / 4 * 0.45}, {0.06, 0.06, 0.06}, gilt);
            lantern(s, {side * 2.5, depth / 2 + 0.35, 3});
        }
        for (int i = 0; i < 11; ++i)
            s.tube({arch((i + 0.04f) / 11) + Vec{0, depth / 2}, arch((i + 0.96f) / 11) + Vec{0, depth / 2}}, 0.19, 0.19, granite);
        s.box(up(height - 0.3), {2 * opening, depth - 0.1, 0.3}, brick);
        battlements(s, width, depth, height);
        board(s, {0, depth / 2 + 0.2, 4.15}, 2.5, 0.85, name, hue(0x1c2438));
        storey(s, up(height), 6.4, 2.2, 2.7, tint::vermilion, false);
        Roof{4.1, 1.9, 1.5, 1, tint::teal}.build(s, up(height + 2.6));
    });
}

void townWall(Scene& s, Vec from, Vec to) {
    between(s, from, to, [&](float span) {
        s.block({}, span, 2.2);
        s.box({}, {span, 2.2, 3.4}, brick);
        s.box({}, {span, 2.45, 0.66}, {made::masonry, hue(0x727a72)});
        battlements(s, span, 2.2, 3.4);
    });
}

void gardenWall(Scene& s, Vec from, Vec to) {
    between(s, from, to, [&](float span) {
        s.block({}, span, 1);
        s.box({}, {span, 0.35, 1.9}, whitewash);
        s.box({}, {span, 0.45, 0.5}, brick);
        for (const float side : {-1, 1}) s.box({side * span / 2, 0}, {0.55, 0.55, 1.9}, brick);
        // Calls `slope` instead of `build`, since the coping needs no gables. The longer half
        // makes it overhang the wall's ends by 0.3.
        for (const float turn : {0, 180})
            s.place(up(1.9), turn, 1, [&] { Roof{span / 2, 0.45, 0.28, 0, tint::slate}.slope(s, span / 2 + 0.3f, 0.45, 0.45); });
        s.tube({{-span / 2 - 0.3, 0, 2.25}, {span / 2 + 0.3, 0, 2.25}}, 0.1, 0.1, {made::stone, tint::slate});
    });
}

void stoneBridge(Scene& s, Vec at, float degrees, float span) {
    constexpr float half = 1.9;
    s.place(at, degrees, 1, [&] {
        const auto deck = [&](float x, float t) { return Vec{x, (t - 0.5) * span, 0.05 + 0.3 * std::sin(t * pi)}; };
        // Opens half a cell beyond both ends, to join the banks. This comes before the
        // balustrades, which block the edges.
        s.open({}, 2 * half, span + 1);
        const int courses = int(span / 0.55f);
        for (int i = 0; i < courses; ++i)
            for (int k = 0; k < 3; ++k) {
                // The two joints move by half a cell from course to course: -0.875 and 0.375, then
                // -0.375 and 0.875. The outer ends stay on the bridge's edges.
                const float shift = i % 2 ? 0.25 : -0.25, from = k ? (k - 1.5f) * 1.25f + shift : -half;
                const float to = k < 2 ? (k - 0.5f) * 1.25f + shift : half;
                s.box(deck((from + to) / 2, (i + 0.5f) / courses) - up(0.3), {to - from - 0.05, span / courses - 0.07, 0.3},
                      {made::stone, tint::granite * s.roll(0.65, 1.1)});
            }
        // This dark layer shows in the gaps between the slabs.
        s.sheet(1, 8, [&](float u, float v) { return deck((2 * u - 1) * half, v) - up(0.1); }, {made::plain, hue(0x384030)});
        for (const float x : {-half, half}) {
            // The side hangs 1.5 down at the banks but only 0.3 in the middle, which leaves an
            // arch.
            const auto flank = [&](float u, float v) { return deck(x, u) - up(v * (1.5f - 1.2f * std::sin(u * pi))); };
            s.sheet(12, 1, flank, brick);
            balustrade(s, rounded({deck(x, -0.05), deck(x, 0.25), deck(x, 0.5), deck(x, 0.75), deck(x, 1.05)}));
        }
    });
}

void plankBridge(Scene& s, Vec at, float degrees, float span) {
    s.place(at, degrees, 1, [&] {
        s.open({}, 4, span + 1);
        // The cosine runs from -pi/2 to pi/2, so the planks rise from 0.08 at the banks to 0.2 in
        // the middle.
        for (float y = -span / 2; y < span / 2; y += 0.36f)
            s.box({s.roll(-0.08, 0.08), y, 0.08 + 0.12 * std::cos(y / span * pi)}, {4.3, 0.29, 0.06},
                  {made::timber, hue(0x907858) * s.roll(0.55, 1.05)});
        for (const float x : {-2.05f, 2.05f}) {
            s.tube({{x, -span / 2, -0.05}, {x, span / 2, -0.05}}, 0.15, 0.15, darkWood);
            for (const float y : {-span / 5, span / 5}) s.tube({{x, y, -1.5}, {x, y}}, 0.17, 0.17, darkWood);
            fence(s, {{x, -span / 2 - 0.5, 0.1}, {x, span / 2 + 0.5, 0.1}});
        }
    });
}

void balustrade(Scene& s, const Path& path) {
    const Path places = posts(path, 1.15);
    for (std::size_t i = 0; i < places.size(); ++i) {
        s.box(places[i] - up(0.1), {0.2, 0.2, 0.85}, marble);
        s.lathe(places[i] + up(0.75), {{0.06, 0}, {0.12, 0.09}, {0.09, 0.19}, {0, 0.28}}, 9, marble);
        // Rails and panels join a post to the one before it, and the first has none.
        if (i == 0) continue;
        s.tube({places[i - 1] + up(0.62), places[i] + up(0.62)}, 0.06, 0.06, marble);
        between(s, places[i - 1], places[i], [&](float span) {
            s.box(up(-0.1), {span, 0.1, 0.48}, marble);
            s.box(up(0.1), {span - 0.45, 0.12, 0.18}, granite);
            s.block({}, span - 0.4f, 0.4);
        });
    }
}

void fence(Scene& s, const Path& path) {
    const Path places = posts(path, 1.25);
    for (std::size_t i = 0; i < places.size(); ++i) {
        s.lathe(places[i], {{0.09, -0.2}, {0.08, s.roll(0.9, 1)}, {0, 1.05}}, 7, {made::timber, tint::paleWood * 0.6});
        if (i == 0) continue;
        for (const float z : {0.38f, 0.75f})
            s.tube({places[i - 1] + up(z + s.roll(-0.04, 0.04)), places[i] + up(z)}, 0.05, 0.045,
                   {made::timber, tint::paleWood * 0.8});
        between(s, places[i - 1], places[i], [&](float span) { s.block({}, span - 0.4f, 0.4); });
    }
}
