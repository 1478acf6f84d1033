/*
 * Paints the face that is later wrapped around the front of the head. The helpers draw one eye,
 * one brow and the mouth around the origin; paintFace() then moves, tilts, mirrors and scales them
 * into place on a canvas of 140 by 160. Later strokes cover earlier ones, so skin and soft shadows
 * come before the lines.
 */
#include "Person.h"

namespace {
// The left eye. Its middle is at the origin, and its outer corner is to the right.
void eye(Canvas& c, const Looks& looks) {
    const Color lash = rgb(0x24141a);
    const char* opening = "M -13 3 C -9 -7 6 -10 15 -2 C 11 7 -4 9 -13 3 Z";
    c.oval(3, -6, 17, 8, -8).shadow(looks.woman ? rgb(0xe0706a, 0.42) : rgb(0xa8674e, 0.35), 4);
    // Iris, pupil and lid shade are drawn inside the opening, so the lids cut them off.
    c.path(opening).fill(rgb(0xfdf8f4)).inside([&] {
        c.oval(0, -0.5, 7.6, 8)
            .fill(Paint::down(-7, 7, {{0, lash}, {0.45, looks.eyes}, {1, mix(looks.eyes, paint::white, 0.5)}}));
        c.stroke(faded(lash, 0.9), 1.1);
        c.oval(0, -1, 2.9, 3.5).fill(lash);
        c.box(-16, -10, 32, 10).fill(Paint::down(-8, 0, {{0, faded(lash, 0.55)}, {1, faded(lash, 0)}}));
    });
    c.path("M -14.5 4 C -10 -9.5 6 -12.5 16 -4 L 20 -5 C 18 -2 16 -0.5 14 0 C 6 -8 -8 -6 -14.5 4 Z").fill(lash);
    if (looks.woman) c.path("M 6 -8 C 12 -7 17 -7 21.5 -10 C 20 -5 17 -2 13 -1 Z").fill(lash);
    c.path("M 14.5 -1 C 11 6 3 8 -5 6.5").stroke(rgb(0x6b3530, 0.7), 1);
    c.path("M -10 -7 C -4 -13 7 -14 14 -9").stroke(rgb(0x94523f, 0.55), 0.9);
}

void brow(Canvas& c, const Looks& looks) {
    c.path(looks.woman ? "M -14 1 C -4 -4 8 -6 19 0 C 8 -3.4 -4 -1.4 -14 2.4 Z"
                       : "M -16 0 C -6 -3 4 -5 10 -5.5 L 21 -1 L 10 -1.5 C 2 -0.5 -6 2 -15 4.4 Z")
        .fill(mix(looks.hair, rgb(0x2a1a1a), 0.45));
}

void mouth(Canvas& c, const Looks& looks) {
    const Color lips = looks.woman ? rgb(0xd9484e, 0.92) : rgb(0xc47a68, 0.5);
    c.path("M -9 0 C -5 -2 -3 -4 0 -2.4 C 3 -4 5 -2 9 0 C 5 6 -5 6 -9 0 Z").fill(lips);
    // Canvas y grows downwards, so a negative corner is a smile: `stern` 0 gives -2.4 and `stern`
    // 1 gives 0.2, nearly straight.
    const double corner = 0.2 - 2.6 * (1 - looks.stern), half = looks.woman ? 10 : 12;
    c.curve({{-half, corner}, {-4, 0.3}, {0, 0.7}, {4, 0.3}, {half, corner}}, false).stroke(rgb(0x6e2a28, 0.9), 1.2);
    c.oval(-1.5, 2.8, 2.6, 0.8).fill(faded(paint::white, 0.4));
    c.oval(0, 8, 5, 1.3).shadow(rgb(0xa85c48, 0.3), 1.5);
}
}

std::shared_ptr<const Canvas> paintFace(const Looks& looks, double bold) {
    auto canvas = std::make_shared<Canvas>(140, 160, 3);
    Canvas& c = *canvas;
    c.box(0, 0, c.width, c.height).fill(looks.skin);
    // `high` takes `bold` squared, so bold eyes open more than they widen: 1.2 makes them 1.2
    // times as wide but 1.44 times as high.
    const double wide = (looks.woman ? 1.04 : 0.98) * bold,
                 high = (looks.woman ? 1.2 - 0.2 * looks.stern : 0.88 - 0.1 * looks.stern) * bold * bold;
    for (double side : sides) {
        c.oval(70 + side * 35, 108, 13, 8).shadow(rgb(0xf0766e, looks.woman ? 0.36 : 0.14), 8);
        c.moved(70 + side * 26, 89, -side * (1 + 5 * looks.stern), side * wide, high, [&] { eye(c, looks); });
        // Drawn outside the mirrored eye, so the glint sits 2.5 to the left of the middle in both
        // eyes. Inside eye() it would be mirrored as well.
        c.circle(67.5 + side * 26, 86.4, 1.7).fill(paint::white);
        // A sterner brow sits lower and its tilt changes sign at `stern` 0.25. A `bold` of 1.2
        // lifts it by 2.4, to make room for the taller eye.
        c.moved(70 + side * 26, (looks.woman ? 70 : 73) + 2 * looks.stern - 12 * (bold - 1), -side * (16 * looks.stern - 4), side,
                bold, [&] { brow(c, looks); });
        c.oval(70 + side * 3.6, 116, 1.8, 0.9, -side * 20).fill(rgb(0x94503f, 0.6));
    }
    c.path("M 74 92 C 74 102 77 109 77 113 L 72 116 Z").shadow(rgb(0xb86c52, 0.4), 2);
    c.moved(70, looks.woman ? 127 : 130, 0, 1, bold, [&] { mouth(c, looks); });
    if (looks.mark)
        for (double turn : {-42, 0, 42})
            c.moved(70, 68, turn, turn ? 0.7 : 1, turn ? 0.7 : 1,
                    [&] { c.path("M 0 0 C -4 -5 -1 -8 0 -13 C 1 -8 4 -5 0 0 Z").fill(*looks.mark); });
    return canvas;
}
