/*
 * Computes how surfaces look. A material is a function that takes a Spot and returns a Look with
 * colour, tilt, glow and gloss, worked out from noise and from the place itself. The `in...`
 * functions divide a plane into slabs and tell where a place lies in its slab; `paving`, `earth`
 * and the rock turn that into stones, joints and cracks. Lettering, gate signs and the lotus
 * carving are instead drawn once on a canvas, which the returned function keeps and samples.
 */
#include "materials.h"

#include "Field.h"
#include "ornaments.h"

#include <memory>

namespace {

// Like `mottle`, but also changes with the height.
float solidMottle(Vec at, float density, int octaves, unsigned seed = 0) {
    // Mixing the height into both coordinates makes the pattern change up a wall too, where plain
    // `mottle` would draw vertical stripes.
    return mottle({at.x + at.z * 0.37, at.y - at.z * 1.1}, density, octaves, seed);
}

// The normal turned by a quarter gives the wall's horizontal direction: for a wall facing (0, 1)
// this is simply x. It needs a normal that isn't vertical.
float alongWall(const Spot& s) { return dot(s.at, unit({s.normal.y, -s.normal.x})); }

Look rockLook(const Spot& s) {
    const Vec warped = Vec{s.at.x + s.at.z * 0.3, (s.at.y - s.at.z * 2.2)} + bumps(s.at, 1.3, 3) * 0.9;
    const Slab flake = inCobbles(warped, 1.25);
    // The second factor lets cracks appear in patches only, not around every flake.
    const float crack = eased(0.045, 0, flake.inside) * eased(-0.1, 0.15, solidMottle(s.at, 0.9, 1, 5));
    const float tone = 0.9f + 0.2f * flake.lot + 0.7f * solidMottle(s.at, 1.6, 5) + 0.3f * solidMottle(s.at, 17, 1);
    // Multiplying the lot by ten full turns gives each flake a direction of its own that isn't
    // visibly tied to its brightness.
    return {s.tint * tone * (1 - 0.55f * crack), heading(flake.lot * 3600) * 0.3 + bumps(s.at, 4, 4) * 1.3, {}, 0.08};
}

// How opaque a canvas is at a place, interpolated between its pixels.
float coverage(const Canvas& canvas, Vec at) {
    // Pixel centres lie at halves: 10.5 becomes 10 with fraction 0, and so takes pixel 10 alone.
    const float x = at.x - 0.5f, y = at.y - 0.5f;
    const auto row = [&](float line) { return std::lerp(canvas.at(x, line).a, canvas.at(x + 1, line).a, fraction(x)); };
    return float(std::lerp(row(y), row(y + 1), fraction(y)));
}

// A picture that is painted on a round part of the ground.
class Disc {
public:
    static constexpr int size = 400, middle = size / 2;

    // The canvas's 200 pixels from middle to edge stand for `radius` cells, and `draw` works
    // around the origin. Copies of a Disc share the picture, so materials that hold one are cheap
    // to copy.
    Disc(Vec where, float radius, const std::function<void(Canvas&)>& draw) : centre(where), scale(middle / radius) {
        canvas->moved(middle, middle, 0, 1, 1, [&] { draw(*canvas); });
    }
    float operator()(Vec at) const { return coverage(*canvas, (at - centre) * scale + Vec{middle, middle}); }

private:
    std::shared_ptr<Canvas> canvas = std::make_shared<Canvas>(size, size);
    Vec centre;
    float scale;
};

void allRound(Canvas& c, int times, double first, const std::function<void(int)>& draw) {
    for (int i = 0; i < times; ++i) c.moved(0, 0, first + 360.0 * i / times, 1, 1, [&] { draw(i); });
}

}

Look blend(const Look& a, const Look& b, float t) {
    return {blend(a.color, b.color, t), blend(a.tilt, b.tilt, t), blend(a.glow, b.glow, t), std::lerp(a.gloss, b.gloss, t)};
}

// Taking off 0.5 centres the noise on 0, so callers can add it to a tone without making the whole
// surface brighter.
float mottle(Vec at, float density, int octaves, unsigned seed) {
    // Turns the coordinates, so that the noise's grid isn't parallel to the screen.
    return float(noise((at.x * 0.87f + at.y * 0.5f) * density, (at.y * 0.87f - at.x * 0.5f) * density, octaves, seed)) - 0.5f;
}

Vec bumps(Vec at, float density, int octaves) {
    // Two seeds keep the tilt's directions independent; with one, it would always lean along the
    // same diagonal.
    return {solidMottle(at, density, octaves, 31), solidMottle(at, density, octaves, 41)};
}

namespace made {
const Material plain = [](const Spot& s) { return Look{s.tint}; };
const Material foliage = [](const Spot& s) { return Look{.color = s.tint, .glow = s.tint * s.tint * 0.1 + s.tint * 0.04}; };
const Material plaster = [](const Spot& s) {
    // Stretched coordinates turn the noise into vertical streaks. Damp is strongest below a height
    // of 0.3 and gone above 1.7, and the streaks make its border ragged.
    const float streaks = mottle({alongWall(s) * 4, s.at.z * 0.6}, 1, 3), damp = eased(1.7, 0.3, s.at.z + streaks * 2);
    return Look{blend(s.tint * (1 + 0.3f * streaks + 0.15f * solidMottle(s.at, 9, 2)), s.tint * hue(0xb0b098), damp * 0.7f)};
};
const Material timber = [](const Spot& s) {
    // The noise is about 13 times finer across the board than along it, which draws the grain
    // along u.
    return Look{s.tint * (1 + 0.8f * mottle({s.u * 1.2 + s.at.x, s.v * 16}, 1, 2) + 0.4f * solidMottle(s.at, 2, 2))};
};
const Material lacquer = [](const Spot& s) { return Look{s.tint * (1 + 0.45f * solidMottle(s.at, 3, 3)), {}, {}, 0.25}; };
const Material bark = [](const Spot& s) {
    return Look{s.tint * (1 + 1.5f * mottle({s.at.x * 15, s.at.z * 3}, 1, 2)), bumps(s.at, 8, 1)};
};
const Material stone = [](const Spot& s) {
    return Look{s.tint * (1 + 0.6f * solidMottle(s.at, 2.5, 4) + 0.25f * solidMottle(s.at, 20, 1)), bumps(s.at, 7, 2) * 0.3};
};
const Material rock = rockLook;
const Material mossyRock = [](const Spot& s) {
    // Moss needs a normal that points well upwards; the noise breaks up its border.
    const float moss = eased(0.8, 1, s.normal.z + 1.1f * solidMottle(s.at, 1.1, 5, 9));
    return blend(rockLook(s), turf(s.at, hue(0x66793a)), moss * 0.9f);
};
const Material masonry = [](const Spot& s) {
    const bool level = s.normal.z > 0.8f;
    // On a wall the second coordinate grows downwards, as -z.
    const Vec flat = level ? Vec{s.u, s.v} : Vec{alongWall(s), -s.at.z};
    Look look = paving(flat, inCourses(flat, 0.8, level ? 0.6 : 0.33), s.tint, s.tint * 0.35);
    // Only the tilt across the courses is kept. It was worked out in the flat plane, where y is
    // -z, so its sign is turned for the wall.
    if (!level) look.tilt = up(-look.tilt.y);
    return look;
};
const Material tiles = [](const Spot& s) {
    // The tint is part of the lot, so roofs of different colours don't repeat the same pattern of
    // tiles.
    const float course = s.v / 0.3f, one = lot(whole(course), whole(s.tint.x * 1e5f), whole(s.u / 0.3f));
    // The last part darkens the final 0.3 of each course, down to 0.55, so that the rows seem to
    // overlap.
    const float tone = (0.85f + 0.3f * one + 0.7f * mottle(s.at, 0.8, 3)) * (0.55f + 0.45f * eased(1, 0.7, fraction(course)));
    return Look{blend(s.tint, hue(0x6c7550), eased(0.12, 0.4, mottle(s.at, 0.9, 4, 3)) * 0.5f) * tone, {}, {}, 0.3};
};
const Material lattice = [](const Spot& s) {
    // 1 in the middle of a pane and 0 at whole numbers, where the bars are. Multiplying both
    // directions leaves paper only where neither has a bar.
    const auto pane = [](float x) { return eased(0.42, 0.24, std::abs(fraction(x) - 0.5f)); };
    return blend({s.tint}, {.color = hue(0xc8b080), .glow = hue(0xffb860) * 0.3}, pane(s.u / 0.17f) * pane(s.v / 0.2f));
};
const Material cloth = [](const Spot& s) {
    const float seam = eased(0.07, 0.01, std::abs(fraction(s.u / 0.72f + 0.5f) - 0.5f));
    const float braid = eased(0.075, 0.045, std::abs(s.v - 1.42f));
    const Vec color = blend(s.tint * (1 - 0.3f * seam), hue(0xd8bc7c), braid);
    return Look{color * (1 + 0.5f * solidMottle(s.at, 2, 4)), {mottle({s.u * 4, s.v * 0.8}, 1, 2) * 0.9, 0}};
};
const Material metal = [](const Spot& s) {
    const float sheen = std::pow(std::max(0.f, dot(s.normal, unit({-0.5, 0.8, 0.3}))), 9.f);
    const Vec color = blend(s.tint, hue(0x3f6a5c), eased(-0.05, 0.3, solidMottle(s.at, 4, 4)) * 0.6f);
    return Look{color * (0.7f + 1.8f * sheen), bumps(s.at, 11, 1) * 0.5, {}, 1};
};
const Material shining = [](const Spot& s) {
    const float facing = std::max(0.f, dot(s.normal, toEye));
    return Look{.color = s.tint * 0.5, .glow = s.tint * (0.35f + facing) + hue(0xffc070) * (0.45f * std::pow(facing, 6.f))};
};
const Material crystal = [](const Spot& s) {
    // The absolute value lets faces turned either way light up alike, and `tip` makes the glow
    // grow with v.
    const float facet = std::abs(dot(s.normal, unit({-0.6, 0.5, 0.6}))), tip = s.v * 0.45f + solidMottle(s.at, 5, 2) * 0.6f;
    const Vec glow =
        s.tint * (0.08f + facet * facet * (0.7f + tip)) + Vec{1, 1, 1} * (0.22f * std::pow(facet, 5.f) * (0.3f + tip));
    return Look{s.tint * 0.12, {}, glow, 0.6};
};
}

Material lettering(const std::string& words, float width, float height) {
    // Letters are cut out by bytes, so each has to take three in UTF-8, as common Chinese
    // characters do. Nine bytes make three letters.
    constexpr std::size_t bytesPerLetter = 3;
    constexpr float fine = 50;
    const auto board = std::make_shared<Canvas>(int(width * fine), int(height * fine));
    const bool column = height > width;
    const double count = double(words.size() / bytesPerLetter);
    // The letters fill 0.74 of the short side unless the long side is too short for all of them:
    // three on a 2.5 by 0.9 board get min(0.666, 0.694) cells, or about 33 pixels.
    const double size = std::min(std::min(width, height) * 0.74, std::max(width, height) / (count + 0.6)) * fine;
    board->box(2, 2, board->width - 4, board->height - 4).stroke(paint::gold, 2.5);
    for (int i = 0; i < count; ++i) {
        // Centres the row around 0: three letters stand at -1, 0 and 1 steps, each 1.08 letters
        // long.
        const double offset = (i - (count - 1) / 2) * size * 1.08;
        const Point centre{board->width / 2 + (column ? 0 : offset), board->height / 2 + (column ? offset : 0)};
        board->text(serif, size, centre, words.substr(i * bytesPerLetter, bytesPerLetter));
        board->fill(paint::gold);
    }
    return [board](const Spot& s) {
        const float gold = coverage(*board, Vec{s.u, s.v} * fine);
        return Look{.color = blend(s.tint, hue(0xe8c070), gold), .glow = hue(0xe8c070) * (0.25f * gold)};
    };
}

Material gateSigns(Vec centre, float radius) {
    const Disc signs{centre, radius, [](Canvas& c) {
                         const auto line = [&](double width) { c.drawn(width).glow(rgb(0xffffff, 0.4), 9).fill(paint::white); };
                         c.circle(0, 0, 176).circle(0, 0, 106).circle(0, 0, 40), line(6);
                         c.star(0, 0, 104, 78, 8), line(4);
                         allRound(c, 8, 0, [&](int trigram) {
                             for (int bar = 0; bar < 3; ++bar) {
                                 // Each bit of the index decides one bar. A set bit leaves a gap
                                 // of 12 between the halves; otherwise they touch. Index 5, binary
                                 // 101, breaks the bars 0 and 2.
                                 const double gap = trigram >> bar & 1 ? 6 : 0, y = -159 + bar * 15;
                                 c.box(-30, y, 30 - gap, 8).box(gap, y, 30 - gap, 8).fill(paint::white);
                             }
                         });
                         c.circle(0, 0, 100).fill(Paint::around({0, 0}, 100, {{0, rgb(0xffffff, 0.8)}, {1, rgb(0xffffff, 0)}}));
                     }};
    return [signs](const Spot& s) {
        Look look = made::stone(s);
        const float sign = signs(s.at);
        look.glow = hue(0x50c8ff) * (sign * 1.3f) + Vec{1, 1, 1} * (sign * sign * 0.35f);
        return look;
    };
}

Slab inCourses(Vec at, float width, float depth) {
    const int row = whole(at.y / depth);
    const float x = at.x / width + lot(row, 1) * 9;
    // Joint i is moved by up to 0.275 to either side, so the joints keep their order and the slabs
    // are 0.45 to 1.55 times `width` long.
    const auto joint = [row](int i) { return float(i) + (lot(i, row, 2) - 0.5f) * 0.55f; };
    int i = whole(x);
    // Because of the moved joints, `x` may belong to the slab before or after. One step is enough
    // to put this right.
    i += (x >= joint(i + 1)) - (x < joint(i));
    const Vec half{(joint(i + 1) - joint(i)) * width / 2, depth / 2};
    const Vec off{(x - joint(i)) * width - half.x, (fraction(at.y / depth) - 0.5f) * depth};
    constexpr float corner = 0.09f;
    const Vec in{half.x - std::abs(off.x), half.y - std::abs(off.y)};
    const Vec out{std::copysign(std::max(0.f, corner - in.x), off.x), std::copysign(std::max(0.f, corner - in.y), off.y)};
    // The corners are rounded: right in a corner, `out` is 0.127 long, so `inside` is 0.09 -
    // 0.127, below 0, and the place counts as joint.
    return {at - off, unit(out), length(out) > 0 ? corner - length(out) : std::min(in.x, in.y), lot(i, row, 3)};
}

Slab inRings(Vec at, Vec centre, float size) {
    const Vec off = (at - centre) * Vec{1, 1, 0}, radial = unit(off), tangent{-radial.y, radial.x};
    const int ring = whole(length(off) / size);
    // Rounding to whole slabs closes the ring without a remainder. The innermost three get 2, 6
    // and 10.
    const float radius = (ring + 0.5f) * size, count = std::round(radius * 2 * pi / (size * 1.5f));
    // The lot turns each ring, so that joints don't line up. `arc` is measured at this distance
    // from the centre, which keeps `inside` in cells.
    const float turn = fraction(angleOf(off) / 360 + lot(ring, 5)) * count, arc = 2 * pi * length(off) / count;
    const float across = length(off) - radius, round = (fraction(turn) - 0.5f) * arc;
    const float toRing = size / 2 - std::abs(across), toNext = arc / 2 - std::abs(round);
    return {centre + radial * radius, toRing < toNext ? radial * std::copysign(1.f, across) : tangent * std::copysign(1.f, round),
            std::min(toRing, toNext), lot(ring, whole(turn))};
}

Slab inCobbles(Vec at, float size) {
    const Vec p = Vec{at.x, at.y} * (1 / size);
    Vec first, second;
    float nearest = 9, next = 9;
    // Each square of the grid has one seed, kept 0.1 away from its sides. The nearest two are
    // looked for in the place's own square and the eight around it.
    for (int y = whole(p.y) - 1; y <= whole(p.y) + 1; ++y)
        for (int x = whole(p.x) - 1; x <= whole(p.x) + 1; ++x) {
            const Vec seed{x + 0.1f + 0.8f * lot(x, y, 1), y + 0.1f + 0.8f * lot(x, y, 2)};
            const float distance = dot(seed - p, seed - p);
            // The old nearest seed has to move to second place before it is overwritten.
            if (distance < nearest) next = nearest, second = first, nearest = distance, first = seed;
            else if (distance < next) next = distance, second = seed;
        }
    const Vec outwards = unit(second - first);
    // The border to the next cobble is the line halfway between the two seeds, and `inside` is the
    // distance to it. The lot comes from the seed's square, so it is the same all over a cobble.
    return {first * size, outwards, dot((first + second) * 0.5 - p, outwards) * size, lot(whole(first.x), whole(first.y), 3)};
}

Look paving(Vec at, const Slab& slab, Vec color, Vec joints) {
    // Shifts the noise by the slab's lot, so that the pattern breaks off at the joints as between
    // separate stones.
    const Vec own = at + Vec{slab.lot * 50, 0};
    const float inside = slab.inside + 0.05f * mottle(own, 5, 3, 7), wear = mottle(own, 2.2, 4, 11);
    const float crack =
        slab.lot > 0.92f
            ? eased(0.022, 0, std::abs(dot(at - slab.middle, heading(slab.lot * 9000)) + 0.25f * mottle(own, 3, 3, 13)))
            : 0;
    const float tone = 0.86f + 0.26f * slab.lot + 0.6f * wear + 0.6f * mottle(at, 0.4, 3, 17) + 0.24f * mottle(at, 17, 2) -
                       0.16f * eased(0.16, 0, inside);
    const Vec cast = blend({0.96, 1, 1.04}, {1.06, 1.01, 0.92}, fraction(slab.lot * 17));
    const Look face{color * cast * (tone * (1 - 0.4f * crack)),
                    slab.outwards * (0.55f * eased(0.08, 0.02, inside)) + heading(slab.lot * 7200) * 0.035 +
                        Vec{eased(0, 0.02, wear) * eased(0.05, 0.02, wear) * 0.25f, 0},
                    {},
                    0.1};
    // Fades from joint to face between 0.002 and 0.03 cells inside the edge.
    return blend(Look{joints}, face, eased(0.002, 0.03, inside));
}

Look earth(Vec at, Vec color) {
    Look look{color * (1 + 0.55f * mottle(at, 0.8, 4, 21) + 0.3f * mottle(at, 19, 1, 23)), bumps(at, 4, 3) * 0.5};
    const Slab pebble = inCobbles(at, 0.24);
    const Vec off = (at - pebble.middle) * Vec{1, 1, 0};
    // Few cobbles become pebbles: without the noise, a lot of 0.9 gives a radius of 0.04, and one
    // below 0.8 a negative radius, so that the next line always returns plain earth.
    const float radius = (pebble.lot - 0.8f + 0.4f * mottle(pebble.middle, 0.7)) * 0.4f;
    if (length(off) > radius) return look;
    // The tilt grows from 0 in the middle to 1.1 at the rim, which makes the pebble look round.
    return {blend(color, hue(0xa8a49a), 0.6) * (0.6f + 0.7f * fraction(pebble.lot * 31)), off * (1.1f / radius)};
}

Vec grassColor(Vec at, Vec lush, Vec dry) {
    return blend(lush, dry, 0.45f + 1.7f * mottle(at, 0.17, 4, 25)) * (1 + 0.5f * mottle(at, 0.9, 2, 27));
}

Look turf(Vec at, Vec color) {
    const float blades = mottle({at.x * 2.4, at.y - at.z}, 9, 2, 29);
    return {color * (0.92f + 0.9f * blades + 0.4f * mottle(at, 4, 2, 33))};
}

std::function<Look(Vec, Look)> lotusCarving(Vec centre, float radius) {
    const Disc raised{centre, radius, [](Canvas& c) {
                          c.circle(0, 0, 193).circle(0, 0, 140).stroke(paint::white, 7);
                          allRound(c, 10, 0, [&](int) { cloud(c, {0, -166}, 27); });
                          allRound(c, 8, 22.5, [&](int) {
                              c.path("M -20 -92 C -24 -112 -8 -120 0 -131 C 8 -120 24 -112 20 -92 L 0 -66 Z").fill(paint::white);
                          });
                          allRound(c, 8, 0, [&](int) {
                              c.path("M -9 -36 C -36 -74 -14 -100 0 -120 C 14 -100 36 -74 9 -36 Z").stroke(paint::white, 5);
                              c.oval(0, -72, 8, 24).circle(0, -17, 4).fill(paint::white);
                          });
                          c.circle(0, 0, 29).circle(0, 0, 3).stroke(paint::white, 5);
                      }};
    return [=](Vec at, Look ground) {
        if (fromEllipse(at, centre, radius, radius) > 0) return ground;
        constexpr Vec east{0.025, 0}, south{0, 0.025};
        Look look = made::stone({.at = at, .tint = blend(hue(0x7c8688), hue(0xaaa794), raised(at))});
        // Compares the picture 0.025 cells to either side, so the surface tilts towards where the
        // carving falls off and its edges catch the light.
        look.tilt += Vec{raised(at - east) - raised(at + east), raised(at - south) - raised(at + south)} * 0.7;
        return look;
    };
}
