/*
 * Builds plants and rocks from the simple shapes that a `Scene` takes: tubes for wood, single
 * leaves and blades for the green, turned outlines and sheets for the rest. For the trees, `bough`
 * bends a line, `trunk` draws it as a stem and hands back its points, and branches then start from
 * those points by index and end in clumps or hanging twigs. Code inside `s.place` works in
 * coordinates relative to the foot and scaled by the size, while the other builders add `foot` to
 * their points themselves.
 */
#include "nature.h"

namespace {

constexpr Vec barkBrown = hue(0x5e4834), stemGreen = hue(0x4f7a34);

// Gives seven points, and callers rely on indices 0 to 6. Both sines are zero at the ends, so the
// path keeps to `from` and `to`. `bend` pushes the middle aside; `kink` pushes the two halves
// opposite ways.
Path bough(Scene& s, Vec from, Vec to, float crooked) {
    Path path;
    const Vec bend = s.anyWay() * crooked, kink = s.anyWay() * (crooked * 0.5f);
    for (int i = 0; i <= 6; ++i)
        path.push_back(blend(from, to, i / 6.f) + bend * std::sin(i * pi / 6) + kink * std::sin(i * pi / 3));
    return path;
}

// Call it inside `s.place`, because the stem and the blocked cells are set around the origin.
Path trunk(Scene& s, Vec top, float radius, float crooked) {
    const Path path = bough(s, up(-0.2), top, crooked);
    s.tube(path, radius, radius * 0.55f, {made::bark, barkBrown});
    // The random part is at most 40 of the 72 degrees between roots, so neighbours stay at least
    // 32 apart. Each tip ends 0.06 below the ground.
    for (int root = 0; root < 5; ++root) {
        const Vec out = heading(root * 72 + s.roll(0, 40)) * radius;
        s.tube({path[1] + up(0.15), out * 1.1 + up(0.08), out * 2.6 - up(0.06)}, radius * 0.55f, 0.04, {made::bark, barkBrown});
    }
    s.block({}, 0.5, 0.5);
    return path;
}

// A ball of leaves. `outwards`: the direction to it from the middle of the tree's crown.
void clump(Scene& s, Vec centre, Vec radii, Vec outwards, const Leaves& colors, int count, float leafLength, float leafWidth) {
    const float tone = s.roll(-0.2, 0.2);
    // A dark core of half the size fills the gaps between the leaves.
    const Vec heart = radii * 0.5;
    s.lathe(centre, {{0, -heart.z}, {heart.x, 0}, {0, heart.z}}, 5, {made::foliage, colors.dark * 0.8});
    for (int i = 0; i < count; ++i) {
        Vec way = s.anyWay();
        // Directions that point well down are mirrored, so -0.8 becomes 0.8 and the underside
        // stays thin.
        if (way.z < -0.3f) way.z = -way.z;
        const Vec facing = unit(way + s.anyWay() * 0.6 + up(0.6)), toTip = unit(cross(facing, s.anyWay()));
        // Higher leaves and higher clumps come out lighter. With both z at 1 and no random part,
        // the blend is 0.3 + 0.42 + 0.15 = 0.87.
        const Vec color = blend(colors.dark, colors.light, 0.3f + 0.42f * way.z + 0.15f * outwards.z + tone + s.roll(-0.2, 0.2));
        s.leaf(centre + way * radii * s.roll(0.68, 1.05), toTip * (leafLength * s.roll(0.7, 1.2)),
               cross(facing, toTip) * (leafWidth / 2), unit(facing + outwards * 0.5 + up(0.3)), color);
    }
}

void fallenLeaves(Scene& s, float radius, const Leaves& colors) {
    for (int i = 0; i < 330; ++i) {
        Vec at = heading(s.roll(0, 360)) * (radius * s.roll(0.15, 1) * s.roll(0.6, 1.25)) + Vec{0.4, 0.3};
        const Vec there = s.onMap(at);
        // The height is worked out on the map, then divided by the mapped length of one unit up to
        // return to the tree's own units: at a scale of 2, a rise of 0.5 becomes 0.25. The 0.02
        // keeps leaves just above the ground or water.
        at.z = (std::max(s.heights(there), waterLevel) - there.z + 0.02f) / length(s.onMap(up(1)) - s.onMap({}));
        const float turn = s.roll(0, 360);
        s.leaf(at, heading(turn) * 0.15, heading(turn + 90) * 0.05, up(1),
               blend(colors.dark, colors.light, s.roll(0.2, 1)) * 0.85);
    }
}

}

void tree(Scene& s, Vec foot, float size, const Leaves& colors) {
    s.place(foot, 0, size, [&] {
        const Vec fork{s.roll(-0.35, 0.35), 0, 2}, centre = fork + up(1.55);
        const Path stem = trunk(s, fork, 0.27, 0.2);
        constexpr int clumps = 24;
        for (int i = 0; i < clumps; ++i) {
            // Even steps in z cover a ball evenly. They run from about 0.97 to -0.22, which leaves
            // the crown open below.
            const float z = 1 - 1.25f * (i + 0.5f) / clumps;
            const Vec way = heading(i * 137.5f + s.roll(-20, 20)) * std::sqrt(1 - z * z) + up(z);
            const Vec at = centre + way * Vec{2.05, 1.6, 1.45} * s.roll(0.68, 1.18);
            // Odd clumps get a branch, from stem point 4, 5 or 6, the last being the tip.
            if (i % 2) s.tube(bough(s, stem[4 + i % 3], at, 0.22), 0.11, 0.03, {made::bark, barkBrown});
            clump(s, at, Vec{0.68, 0.6, 0.42} * s.roll(0.7, 1.15), way, colors, 165, 0.175, 0.115);
        }
        if (colors.falling) fallenLeaves(s, 3.2, colors);
    });
}

void pine(Scene& s, Vec foot, float size) {
    constexpr Leaves needles{hue(0x1a4030), hue(0x5e8c4a)};
    s.place(foot, 0, size, [&] {
        const Path stem = trunk(s, {s.roll(-0.7, 0.7), 0, 5}, 0.24, 0.5);
        const float first = s.roll(0, 360);
        for (int i = 0; i < 12; ++i) {
            const float high = i / 11.f;
            // Four branches share each of the top three stretches of the stem. For i = 5, the
            // start is a third of the way from point 4 to point 5; i = 11 gives the tip.
            const Vec from = blend(stem[3 + i / 4], stem[4 + i / 4], i % 4 / 3.f), way = heading(first + i * 137.5f);
            const Vec at = from + way * Vec{1, 0.75} * (1.9f * (1 - high) * s.roll(0.8, 1.15)) + up(0.15);
            s.tube(bough(s, from - up(0.3), at, 0.15), 0.09, 0.04, {made::bark, barkBrown});
            clump(s, at, Vec{0.95, 0.72, 0.24} * (1.1f - 0.35f * high), up(high), needles, 230, 0.3, 0.07);
        }
    });
}

void willow(Scene& s, Vec foot, float size) {
    constexpr Leaves colors{hue(0x3c6c34), hue(0xa0bc5c)};
    s.place(foot, 0, size, [&] {
        const Path stem = trunk(s, {s.roll(-0.4, 0.4), 0, 2.9}, 0.28, 0.35);
        for (int limb = 0; limb < 13; ++limb) {
            // The square root spreads the limbs evenly over a disc. Limb 3 gives 0.5, so it ends
            // 0.7 out and 1.3 above the stem's tip.
            const float out = std::sqrt(limb / 12.f);
            const Vec top = stem.back() + heading(limb * 137.5f) * (1.4f * out) + up(1.9f - 1.2f * out);
            s.tube(bough(s, stem[5], top, 0.2), 0.1, 0.03, {made::bark, barkBrown});
            for (int twig = 0; twig < 13; ++twig) {
                const Vec way = heading(s.roll(0, 360));
                const float tone = s.roll(0.25, 0.85);
                Vec at = top, going = unit(way * s.roll(0.5, 1.4) + up(0.5));
                for (int i = 0, count = int(s.roll(14, 28)); i < count; ++i, at += going * 0.13) {
                    // Adding a downward pull and setting the length back to 1 makes the twig arch
                    // over and then hang.
                    going = unit(going + Vec{0.006, 0, -0.27});
                    s.leaf(at, unit(going + s.anyWay() * 0.55) * 0.26, heading(s.roll(-40, 40)) * 0.036,
                           unit(way * 0.6 + up(1) + toEye * 0.4), blend(colors.dark, colors.light, tone + s.roll(-0.2, 0.2)));
                }
            }
        }
    });
}

void bamboo(Scene& s, Vec foot) {
    s.block(foot, 1, 1);
    for (int cane = 0; cane < 8; ++cane) {
        const Vec out = heading(s.roll(0, 360)) * s.roll(0.1, 0.7);
        const float height = s.roll(3.6, 5.6);
        // The lean grows with the square of `t`, so a cane starts upright and ends 2.6 times as
        // far out.
        const auto at = [&](float t) { return foot + out * (1 + 1.6f * t * t) + up(height * t); };
        // Each piece stops short of the next, which starts thicker than this one ended (0.054
        // after 0.05), and that shows as a joint.
        for (int i = 0; i < 9; ++i)
            s.tube({at(i / 9.f), at((i + 0.95f) / 9)}, 0.058f - i * 0.004f, 0.05f - i * 0.004f,
                   {made::lacquer, hue(0x6f9640) * s.roll(0.7, 1.1)});
        for (int spray = 0; spray < 34; ++spray) {
            const float t = s.roll(0.45, 1), turn = s.roll(0, 360);
            const Vec stalk = at(t) + heading(turn) * s.roll(0.05, 0.55);
            for (int i = -2; i <= 2; ++i)
                s.leaf(stalk, heading(turn + i * 28) * 0.38 - up(s.roll(0, 0.25)), heading(turn + i * 28 + 90) * 0.042,
                       unit(up(1) + s.anyWay() * 0.5), blend(hue(0x2f6234), hue(0x9cc058), t * s.roll(0.2, 1)));
        }
    }
}

// Leaves keep their length at any `size`, so their number follows the square of it: 130 per clump
// at 1, 32 at 0.5.
void bush(Scene& s, Vec foot, float size, const Leaves& colors) {
    s.block(foot, size, size * 0.6f);
    for (int i = 0; i < 4; ++i) {
        const Vec out = i ? heading(i * 120 + s.roll(0, 70)) : up(0.6);
        clump(s, foot + (out * 0.42 + up(0.28)) * size, Vec{0.5, 0.46, 0.4} * size, out, colors, int(130 * size * size), 0.16,
              0.1);
    }
}

void tuft(Scene& s, Vec foot, float height, Vec color) {
    for (int i = 0; i < 5; ++i) {
        const Vec out = heading(s.roll(0, 360));
        s.blade(foot + out * 0.07, (out * 0.45 + Vec{0.12, 0, 1}) * (height * s.roll(0.55, 1.1)), 0.045,
                color * s.roll(0.8, 1.45));
    }
}

void flowers(Scene& s, Vec foot, Vec color) {
    tuft(s, foot, 0.3, stemGreen);
    for (int i = 0; i < 4; ++i) {
        const Vec head = foot + heading(s.roll(0, 360)) * s.roll(0, 0.32) + up(s.roll(0.18, 0.36));
        for (int petal = 0; petal < 5; ++petal)
            s.leaf(head, heading(petal * 72 + i * 20) * 0.075, heading(petal * 72 + i * 20 + 90) * 0.034, up(1),
                   color * s.roll(0.8, 1));
    }
}

void reeds(Scene& s, Vec foot) {
    for (int i = 0; i < 12; ++i) {
        const Vec out = heading(s.roll(0, 360)) * s.roll(0.05, 0.3), toTip = out + Vec{0.15, 0, s.roll(0.7, 1.5)};
        s.blade(foot + out, toTip, 0.06, blend(stemGreen, hue(0xb4a858), s.roll(0, 1)));
        if (i % 3 == 0) s.leaf(foot + out + toTip * 0.85, {0.16, 0, 0.45}, {0.04, 0}, up(1), hue(0xc8b48c));
    }
}

void lotus(Scene& s, Vec at) {
    // The caller's height is replaced, so the plant floats whatever `at.z` was.
    at.z = waterLevel;
    for (int i = 0; i < 5; ++i) {
        const float radius = s.roll(0.16, 0.33), notch = s.roll(0, 360);
        const Vec centre = at + heading(i * 72 + s.roll(0, 40)) * s.roll(0.25, 0.65) + up(s.roll(0.02, 0.12));
        // `u` goes round 340 degrees and leaves a notch of 20; `v` goes from the centre to the
        // rippled rim.
        const auto pad = [&](float u, float v) {
            return centre + (heading(notch + u * 340) + up(0.14f * v + 0.06f * std::sin(u * 31))) * (radius * v);
        };
        s.sheet(14, 2, pad, {made::lacquer, blend(hue(0x38764a), hue(0x7aa650), s.roll(0, 1))});
    }
    // The upward part falls from 2.2 to 0.25, so pale inner petals stand and pink outer ones lie
    // nearly flat.
    for (int petal = 0; petal < 16; ++petal) {
        const Vec out = heading(petal * 137.5f);
        s.leaf(at + up(0.2), unit(out + up(2.2f - petal * 0.13f)) * 0.27, Vec{-out.y, out.x} * 0.075, unit(out * 0.4 + up(1)),
               blend(hue(0xffe4e4), hue(0xf078a0), petal / 15.f));
    }
}

void carp(Scene& s, Vec at) {
    s.place({at.x, at.y, waterLevel - 0.1}, s.roll(0, 360), s.roll(0.8, 1.1), [&] {
        constexpr Vec orange = hue(0xff6a20);
        s.ball({}, {0.25, 0.075, 0.05}, {made::foliage, orange});
        for (const float side : {-1, 1}) {
            s.leaf({-0.2, 0}, {-0.2, 0.04 + 0.08 * side}, {0, 0.04}, up(1), orange);
            s.leaf({0.1, 0}, {-0.08, 0.16 * side}, {0.035, 0}, up(1), hue(0xffd8b0));
        }
    });
}

void boulder(Scene& s, Vec foot, Vec radii, const Finish& finish) {
    // A ball from which flat pieces are cut off.
    std::array<std::pair<Vec, float>, 26> cuts;
    // Drawn once, before `point` is used: u = 0 and u = 1 are the same direction and must meet the
    // same cuts, or the seam would gape.
    for (auto& cut : cuts) cut = {s.anyWay(), s.roll(0.62, 0.95)};
    const auto point = [&](float u, float v) {
        // The angle from the top ends at 2.3 radians, about 132 degrees, so the ball is open
        // below. That rim stays under the foot even at the smallest reach, 0.62.
        const Vec way = heading(u * 360 - 90) * std::sin(v * 2.3f) + up(std::cos(v * 2.3f));
        float reach = 1.3;
        // The nearest cut along `way` wins. For cuts facing away, the 0.01 prevents a zero or
        // negative divisor and gives at least 62, which loses to the cap of 1.3.
        for (const auto& [normal, distance] : cuts) reach = std::min(reach, distance / std::max(0.01f, dot(way, normal)));
        return foot + (way * (reach * 1.15f) + up(0.25)) * radii;
    };
    const int steps = std::clamp(int(length(radii) * 13), 4, 22);
    s.sheet(2 * steps, steps, point, {finish.material, finish.tint * s.roll(0.8, 1.15)});
    // Low stones block nothing, so a caller that needs their cells must block them itself.
    if (radii.z > 0.4f) s.block(foot, radii.x * 1.4f, radii.y * 1.4f);
}

void stalagmites(Scene& s, Vec foot, float height, Vec color) {
    s.block(foot, height * 0.4f, height * 0.3f);
    for (int i = 0; i < 5; ++i) {
        const float tall = height * (i ? s.roll(0.25, 0.65) : 1);
        Path outline;
        for (int ring = 0; ring <= 12; ++ring) {
            const float left = 1 - ring / 12.f;
            // The sixth power fades quickly and widens just the base. Both terms are zero at the
            // tip, which closes the outline.
            outline.push_back(Vec{(0.13f * std::pow(left, 0.7f) + 0.12f * std::pow(left, 6.f)) * s.roll(0.88, 1.12), 1 - left} *
                              tall);
        }
        s.lathe(foot + heading(i * 90 + s.roll(0, 60)) * (i ? height * 0.24f : 0) - up(0.05), outline, 12, {made::rock, color});
    }
}

void crystals(Scene& s, Vec foot, float size, Vec color) {
    s.block(foot, size * 0.8f, size * 0.6f);
    s.lamp(foot + Vec{0, 0.3, 1} * size, color * 3.2, 4 + 2.5f * size);
    for (int i = 0; i < 11; ++i) {
        const Vec out = heading(i * 137.5f) * (i * 0.1f), way = unit(out + up(1) + s.anyWay() * 0.15);
        const Vec side = unit(cross(way, heading(s.roll(0, 360)))), root = foot + out * (0.4f * size) - up(0.1);
        const float tall = size * (1.9f - i * 0.11f) * s.roll(0.7, 1.1), radius = tall * 0.09f + 0.04f;
        // Corner `k` of a hexagon at right angles to `way`. Corner 6 equals corner 0, which closes
        // the prism.
        const auto edge = [&](float k) { return (side * heading(k * 60).x + cross(way, side) * heading(k * 60).y) * radius; };
        for (int k = 0; k < 6; ++k) {
            s.panel(root + edge(k), edge(k + 1) - edge(k), way * (tall * 0.8f), {made::crystal, color});
            // The edge shrinks to nothing at v = 1, so the six faces meet in one point at the full
            // height.
            s.sheet(1, 1, [&](float u, float v) { return root + way * (tall * (0.8f + 0.2f * v)) + edge(k + u) * (1 - v); },
                    {made::crystal, color * 1.5});
        }
    }
}

void mushrooms(Scene& s, Vec foot, Vec color) {
    s.lamp(foot + up(0.5), color * 1.1, 2.4);
    for (int i = 0; i < 6; ++i)
        s.place(foot + heading(i * 137.5f) * (0.1f * i), 0, s.roll(0.4, 1.1), [&] {
            s.tube({{}, up(0.36)}, 0.045, 0.03, {made::foliage, hue(0xc0d0c8)});
            s.lathe({}, {{0.19, 0.32}, {0.16, 0.4}, {0.09, 0.46}, {0, 0.48}}, 10, {made::crystal, color});
        });
}
