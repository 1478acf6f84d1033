/*
 * Builds the things people carry, and a pair of wings, out of tubes, balls, lofts and sheets added
 * to the caller's Model. Shapes are laid out in the axes of `grip`, with the hand at the origin,
 * so moving or tilting `grip` carries the whole thing along. Symmetrical parts are written once
 * for positive x and mirrored with sided(). The wings take their place from the skeleton's chest
 * instead.
 */
#include "gear.h"

#include "Canvas.h"

namespace {
using Finish = Stuff::Finish;
const Stuff gold = metal(material::gold);

// `from` is a point of the model, not of the grip, and the knots go down the model's own y axis.
// So a tassel hangs straight however the thing is held.
void tassel(Model& model, Vec from, Color color) {
    model.tube({color, Finish::silk},
               {{from, 0.25}, {from + Vec{0, -3, 0}, 0.3}, {from + Vec{0.2, -4.5, 0}, 0.9}, {from + Vec{0.8, -10, 0}, 1.1}});
}
}

void buildSword(Model& model, const Place& grip, const Sword& sword) {
    const double w = sword.width;
    for (double side : sides) {
        for (double face : sides) {
            // `gem` is captured by reference, so the ramp must live until the model is painted;
            // the Sword itself need not.
            const Stuff steel{.finish = Finish::silk, .pattern = [side, &gem = sword.gem](double u, double v) {
                                  if (u < 0.22 && v < 0.62) return pick(gem, 0.5 + 0.2 * sine(v * 4000));
                                  return pick(material::silver,
                                              (u > 0.68 ? 0.92 : 0.66 - side * 0.1) + 0.1 * sine(v * 600 + u * 90));
                              }};
            model.sheet(steel, 1, 12, [&](double u, double v) {
                // The four sheets are the quarters of a flat diamond: 0.6 deep at the middle,
                // where u is 0, and sharp at u 1. The root closes the tip: it is capped at 1 up to
                // v 0.86, is 0.5 at v 0.965 and 0 at v 1.
                const double taper = (0.88 + 0.12 * cosine(v * 430)) * std::min(1.0, std::sqrt((1 - v) / 0.14));
                return grip({side * u * w * taper, 4 + v * sword.length, face * (1 - u) * 0.6 * taper});
            });
        }
        model.tube(gold, grip.sided(side),
                   {{{0, 3.8, 0}, 1.4}, {{w + 0.6, 3.6, 0}, 1.3}, {{w * 1.5 + 2, 5, 0}, 0.9}, {{w * 1.5 + 2.2, 8.5, 0}, 0}},
                   {0.7});
    }
    model.tube(gold, grip, {{{0, 2.5, 0}, 1}, {{0, 5.5, 0}, w * 0.8}, {{0, 8 + w * 1.4, 0}, 0}}, {0.45});
    // The extra 0.6 of depth is half the blade's thickness, so the stone stands out on both faces.
    model.ball(gemstone(sword.gem), grip.moved({0, 5, 0}), {w * 0.42, w * 0.5, w * 0.4 + 0.6});
    // Adding u makes the dark bands climb by one whole band per round. That turns them into a
    // spiral and lets them meet at the seam.
    model.tube({.pattern = [](double u, double v) { return fraction(v * 8 + u) < 0.3 ? rgb(0x1c1216) : rgb(0x6b2a22); }}, grip,
               {{{0, -6, 0}, 0.9}, {{0, 3, 0}, 0.9}});
    model.ball(gold, grip({0, -6.5, 0}), 1.5);
    tassel(model, grip({0, -7.4, 0}), sword.tassel);
}

void buildStaff(Model& model, const Place& grip, double below, double above, const Ramp& gem) {
    model.tube({rgb(0x3a2148), Finish::silk}, grip, {{{0, -below, 0}, 0.6}, {{0, above - 8, 0}, 0.9}});
    // Two balls stay 7 from the hand on either side; the others move with the ends of the staff.
    for (double y : {4 - below, -7.0, 7.0, above - 14, above - 10}) model.ball(gold, grip.moved({0, y, 0}), {1.3, 1.8, 1.3});
    const Place top = grip.moved({0, above, 0});
    for (double side : sides) {
        const Place half = top.sided(side);
        // The last knot is uneven on purpose of the formula: its height is 11 on one side and 7 on
        // the other.
        model.tube(gold, half,
                   {{{0, -9, 0}, 0.9}, {{5, -5.5, 0}, 1.3}, {{7, 0.5, 0}, 1.3}, {{4.5, 6, 0}, 0.8}, {{2, 9 + side * 2, 0}, 0}},
                   {0.6});
        for (int i = 0; i < 3; ++i)
            model.tube(gold, half.tilted(125 - i * 32), {{{0, 6.5, 0}, 1}, {{-0.4, 9, 0}, 0.7}, {{-2.4, 11.5, 0}, 0}}, {0.5});
        tassel(model, half({5.5, -6, 0}), pick(gem, 0.5));
    }
    model.ball(gemstone(gem), top.origin, 3.6);
}

void buildCane(Model& model, const Place& grip) {
    model.tube({rgb(0x7b5232)}, grip,
               {{{0, -62, 0}, 0.9},
                {{0.8, -30, 0}, 1.1},
                {{0, 0, 0}, 1.1},
                {{-1, 20, 0}, 1.4},
                {{1, 30, 2}, 2.1},
                {{0, 30, 7}, 1.8},
                {{0, 26, 7}, 0.6}});
    // The balls hang below the hook's end at z 7 and overlap, from 18.6 to 19.1, so they join into
    // one body.
    for (auto [y, radius] : {std::pair{20.5, 1.9}, {16.2, 2.9}})
        model.ball({rgb(0xe59a38), Finish::silk}, grip({0, y, 7}), radius); // a gourd
}

void buildFan(Model& model, const Place& grip) {
    const Stuff paper{.finish = Finish::down, .pattern = [](double u, double v) {
                          if (v < 0.36) return fraction(u * 14) < 0.55 ? rgb(0xc8923c) : rgb(0x4a2c10);
                          if (v > 0.93) return paint::gold;
                          const double hills = 0.42 + 0.45 * noise(u * 6, 0, 3);
                          return v < hills ? mix(rgb(0xe6f1e4), rgb(0x23806c), ease(hills - 0.25, hills, v)) : rgb(0xfbf6e6);
                      }};
    // The sheet opens from -70 to 70 degrees around the grip, and v runs outwards to a radius of
    // 19.
    model.sheet(paper, 28, 3, [&](double u, double v) {
        return grip.tilted(u * 140 - 70)({0, v * 19, v * 0.45 * sine(u * 360 * 14)});
    });
    tassel(model, grip({0, -2, 0}), paint::cinnabar);
}

void buildBasket(Model& model, const Place& grip) {
    // The product of the sines changes sign like a chessboard. There are 20 fields around, an even
    // number, so the weave also alternates across the seam.
    const Stuff wicker{
        .pattern = [](double u, double v) { return sine(u * 3600) * sine(v * 900) > 0 ? rgb(0xd2a45c) : rgb(0x9c7036); }};
    model.loft(wicker, grip, {{-9, 6, 7.5}, {-14, 5.4, 6.6}, {-17, 3.6, 4.6}, {-17.2, 0, 0}});
    // The handle passes through the hand and ends on the rim, whose depth is also 7.5.
    model.tube({rgb(0x9c7036)}, grip,
               {{{0, -9, -7.5}, 0.6}, {{0, -2, -5}, 0.6}, {{}, 0.6}, {{0, -2, 5}, 0.6}, {{0, -9, 7.5}, 0.6}});
    for (int i = 0; i < 5; ++i)
        model.ball({i % 2 ? rgb(0xff9a78) : rgb(0xf2c13e), Finish::silk}, grip.turned(i * 72)({0, -8.5, 3.6}), 2.6);
}

void buildWings(Model& model, const Skeleton& bones) {
    const double spread = bones.pose.wings;
    for (double side : sides) {
        const Place root = bones.chest.sided(side).moved({2.5, 11, -7.5}).turned(38 - 18 * spread).tilted(-8 * spread);
        const std::vector<Vec> bone{{0, 0, 0}, {8, 9, 0}, {15, 20, 0}, {27, 26, 0}};
        for (int row = 0; row < 3; ++row) {
            const Stuff feather{.finish = Finish::down, .pattern = [row](double, double v) {
                                    return mix(rgb(0xfffdf6), row == 0 ? rgb(0x59b4f5) : rgb(0xcfe6ff), ease(0.4, 1, v));
                                }};
            for (int i = 0; i < 9; ++i) {
                const double t = (i + 1) / 9.0, size = (17 + 15 * t) * (1 - row * 0.3);
                // Inner feathers hang down and outer ones fan out: the last stands at 83 degrees,
                // or at 71 when the spread is 1.
                const Place quill = root.moved(spline(bone, t)).tilted(178 - (95 + 12 * spread) * t * t);
                const double layer = 0.5 + row * 0.7;
                model.tube(feather, quill,
                           {{{}, 1}, {{0.8, size * 0.4, 0}, 2.5}, {{0.4, size * 0.78, 0}, 2.1}, {{-1.4, size, 0}, 0}},
                           {layer / 3});
            }
        }
        model.tube(gold, root, {{bone[0], 1.7}, {bone[1], 2}, {bone[2], 1.9}, {bone[3], 1.3}, {{36, 31, 0}, 0}});
    }
}
