/*
 * Paints bands that fade out at both ends, and a moonlit stage with a round platform. The stage is
 * layered from far to near: sky, distant ridge, mist, nearer ridge, darkness, platform. Its
 * heights are offsets from `feet`, so moving the feet moves the scene with them.
 */
#pragma once

#include "kit.h"
#include "landscape.h"

#include <cmath>

inline void fadingBand(Canvas& c, double top, double height, Color color) {
    const Ramp fade{{0, faded(color, 0)}, {0.25, color}, {0.75, color}, {1, faded(color, 0)}};
    c.box(0, top, c.width, height).fill(Paint::line({0, 0}, {c.width, 0}, fade));
}

inline void gildedBand(Canvas& c, Color ground) {
    fadingBand(c, 2, c.height - 4, ground);
    // On a height of 52 the ground covers 2 to 50, and the gold lines lie over its edges at 1 to
    // 2.5 and 49.5 to 51.
    fadingBand(c, 1, 1.5, paint::gold);
    fadingBand(c, c.height - 2.5, 1.5, paint::gold);
}

// A moonlit stage for a figure whose feet are at y = `feet`.
inline void dollStage(Canvas& c, double feet) {
    const double middle = c.width / 2;
    // Named fields must stay in the order in which Mood declares them, or this does not compile.
    const Mood night{.sky = {{0, rgb(0x0a1228)}, {0.55, rgb(0x1c3260)}, {1, rgb(0x46689c)}},
                     .light = {middle, feet - 222},
                     .radius = 128,
                     .glow = rgb(0x4f7cc4),
                     .disc = rgb(0x8fb0e0),
                     .haze = rgb(0x47679a),
                     .rock = rgb(0x0d162b),
                     .horizon = feet - 16,
                     .stars = 0.6};
    const Area whole = kit::whole(c, 1, 8);
    sky(c, night);
    ridge(c, night,
          {.foot = feet - 16, .height = 210, .width = 70, .far = 0.65, .seed = 5, .gapFrom = middle - 94, .gapTo = middle + 96});
    mistBand(c, night, feet - 46, 50, 0.5, 3);
    ridge(
        c, night,
        {.foot = feet + 34, .height = 200, .width = 90, .far = 0.25, .seed = 12, .gapFrom = middle - 144, .gapTo = middle + 146});
    c.box(0, feet - 56, c.width, c.height - feet + 56)
        .fill(Paint::down(feet - 56, feet + 44, {{0, faded(paint::night, 0)}, {1, paint::night}}));
    // This lower, darker oval ends at feet + 25 and the top one at feet + 15, so the strip between
    // them shows as the side of the platform.
    c.oval(middle, feet - 2, 138, 25).shadow(faded(paint::black, 0.8), 8, 0, 5).fill(rgb(0x141d33));
    c.oval(middle, feet - 8, 138, 23)
        .fill(Paint::down(feet - 31, feet + 15, {{0, rgb(0x2a3d63)}, {1, rgb(0x4a648f)}}))
        .stroke(paint::gold, 1.6);
    c.oval(middle, feet - 8, 112, 17).stroke(faded(paint::brightGold, 0.5), 1);
    c.oval(middle, feet - 6, 66, 10).glow(faded(paint::black, 0.5), 6).fill(faded(paint::black, 0.3));

    // The sky fills the whole canvas, so the rounded corners are cut out afterwards.
    c.shade([&](double x, double y, Color under) {
        // Distances count from the centres of the corner arcs, here 9 points in. At x = 1.5
        // halfway down, dx is 7.5 and the opacity 8 - 7.5 = 0.5, a soft edge; at x = 0.5 it is 0,
        // and from x = 2 inwards it is 1.
        const double reach = whole.x + whole.radius;
        const double dx = std::max({reach - x, x - (c.width - reach), 0.0});
        const double dy = std::max({reach - y, y - (c.height - reach), 0.0});
        return faded(under, std::clamp(whole.radius - std::hypot(dx, dy), 0.0, 1.0));
    });
    // Comes after the cut, which would otherwise fade the rim too.
    rim(c, whole, 2, material::bronze);
}
