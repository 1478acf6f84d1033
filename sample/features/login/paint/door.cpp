/*
 * Paints six steps of a double gate that swings open before a bright sky. door draws the sky, then
 * one wing with the shadow beside it, and repeats both mirrored for the other side. doorPictures
 * spreads the steps evenly from closed to open.
 */
#include "Picture.h"
#include "ornaments.h"

#include <cmath>

namespace {

// One of the gate's two doors, with its hinge at x = 0.
void wing(Canvas& c, double wide) {
    const Ramp boards{{0, rgb(0x3a0d0c)}, {0.5, paint::lacquer}, {1, rgb(0x4a1210)}};
    c.box(0, 0, wide, c.height).fill(Paint::line({0, 0}, {wide, 0}, boards));
    // Starting at 1 gives the four seams between five boards; the nails below sit in the middle of
    // each board.
    for (int board = 1; board < 5; ++board) c.box(wide * board / 5 - 1, 0, 2, c.height).fill(faded(paint::black, 0.35));
    for (int row = 0; row < 7; ++row)
        for (int column = 0; column < 5; ++column) {
            const double x = wide * (column + 0.5) / 5, y = c.height * (row + 0.5) / 7;
            c.circle(x, y, 9).fill(
                Paint::around({x - 3, y - 3}, 11, {{0, paint::brightGold}, {0.6, paint::gold}, {1, paint::bronze}}));
        }
    const Point ring{wide - 40, c.height / 2};
    c.circle(ring.x, ring.y, 26).drawn(6).relief(material::gold, 3, 0.5);
    c.box(wide - 5, 0, 5, c.height).fill(paint::gold);
}

// `open` runs from 0 (closed) to 1.
void door(Canvas& c, double open) {
    // A swinging door looks narrower by the cosine of its angle. At 0 the wings meet in the
    // middle; at 1 the angle is 1.35 radians and about 22% of the width remains.
    const double middle = c.width / 2, wide = middle * std::cos(open * 1.35);
    c.box(0, 0, c.width, c.height)
        .fill(Paint::around({middle, c.height * 0.45}, c.width * 0.62,
                            {{0, paint::snow}, {0.3, rgb(0x7fa6b8)}, {0.65, rgb(0x2c5c86)}, {1, rgb(0x11284c)}}));
    const auto both = [&] {
        // The wing is drawn at full width and then squeezed, so its nails and ring narrow along
        // with it.
        c.moved(0, 0, 0, wide / middle, 1, [&] { wing(c, middle); });
        // The shadow grows with the opening. The extra 1 keeps the two ends of the gradient apart
        // when `open` is 0.
        c.box(wide, 0, 60 * open, c.height)
            .fill(
                Paint::line({wide, 0}, {wide + 60 * open + 1, 0}, {{0, faded(paint::black, 0.5)}, {1, faded(paint::black, 0)}}));
    };
    both();
    c.mirrored(both);
}

// These pictures are shown only for a moment, so half the screen's size is enough.
Pictures doorPictures() {
    Pictures all;
    for (int step = 0; step < 6; ++step)
        all.push_back({"assets/res_and/textures", "kaimentx_" + std::to_string(step + 1) + ".jpg", 683, 384,
                       [step](Canvas& c) { door(c, step / 5.0); }});
    return all;
}

const Painter paintsDoor{doorPictures};
}
