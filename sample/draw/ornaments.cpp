/*
 * Paints the decorations that the larger pictures share, straight onto the canvas they are given.
 * Shapes are laid down first and the paint calls after them act on those shapes, so the order of
 * calls matters. The fret and the cloud are drawn on a small grid of their own and scaled into
 * place, while two helpers mirror or flatten whatever drawing they are handed.
 */
#include "ornaments.h"

void ground(Canvas& c, Area a, const Ramp& ramp) {
    c.box(a).fill(Paint::down(a.y, a.y + a.h, ramp));
    // Acts on the box that was just filled, so no other shape may be started in between.
    c.innerGlow(faded(paint::black, 0.55), 5, 0, -1);
    c.box(a).inside([&] {
        c.box(a.x, a.y, a.w, a.h * 0.5)
            .fill(Paint::down(a.y, a.y + a.h * 0.5, {{0, faded(paint::snow, 0.09)}, {1, faded(paint::snow, 0)}}));
    });
}

void rim(Canvas& c, Area a, double thickness, const Ramp& metal) {
    const Area in = a.shrunk(thickness);
    c.box(a).box(in).cut();
    // A thickness of 4 gives a relief of 1.8. The floor of 0.8 takes over below a thickness of
    // about 1.8.
    c.shadow(faded(paint::black, 0.8), thickness * 0.8, 0, 1).relief(metal, std::max(0.8, thickness * 0.45), 0.52);
    const Area dark = in.shrunk(0.5), light = in.shrunk(1.5);
    c.box(dark).stroke(faded(paint::black, 0.75), 1);
    c.box(light);
    c.stroke(Paint::down(
                 a.y, a.y + a.h,
                 {{0, faded(pick(metal, 0.8), 0.35)}, {0.5, faded(pick(metal, 0.6), 0.12)}, {1, faded(pick(metal, 0.6), 0.2)}}),
             1);
    c.box(a.x + 0.5, a.y + 0.5, a.w - 1, a.h - 1, a.radius).stroke(faded(paint::black, 0.55), 1);
}

void fretCorner(Canvas& c, double x, double y, double size, const Ramp& metal) {
    const double u = size / 8;
    c.moved(x, y, 0, u, u, [&] {
        c.path("M 8 0.5 L 0.5 0.5 L 0.5 8 M 6.4 2.3 L 2.3 2.3 L 2.3 6.4 M 6.4 2.3 L 6.4 4.9 L 4.2 4.9 L 4.2 3.7 M 2.3 6.4 L 4.2 "
               "6.4");
        c.drawn(0.72).shadow(faded(paint::black, 0.8), 0.25, 0.1, 0.25).relief(metal, 0.3, 0.58);
    });
}

void inCorners(Canvas& c, const std::function<void()>& draw) {
    // Each pair is a scale. With -1 the origin moves to the far edge and the axis runs backwards,
    // so x = 3.5 on a canvas 192 wide lands at 188.5.
    for (const auto [x, y] : {Point{1, 1}, {-1, 1}, {1, -1}, {-1, -1}})
        c.moved(x < 0 ? c.width : 0, y < 0 ? c.height : 0, 0, x, y, draw);
}

void cloud(Canvas& c, Point at, double size, const Ramp& metal) {
    const double u = size / 10;
    c.moved(at.x, at.y, 0, u, u, [&] {
        c.path(
            "M -9 2 C -6 2.6 -5 1 -4.4 -0.6 C -3.6 -3.4 0.6 -4 1.6 -1.2 C 2.3 1 -0.6 2.2 -1.2 0.6 C -1.5 -0.4 -0.3 -0.9 0 -0.2");
        c.path("M 0.6 -2.6 C 2 -5.4 6 -4.2 5.6 -1.2 C 5.3 0.8 3 0.8 3.2 -0.8");
        c.path("M -9 2 C -4 3.6 4 3.4 9 1.6 C 7.4 1.6 6.2 0.8 5.8 -0.2");
        c.drawn(0.9).shadow(faded(paint::black, 0.6), 0.15, 0, 0.2).relief(metal, 0.35, 0.58);
    });
}

void gem(Canvas& c, Point at, double r, const Ramp& stone) {
    // The setting is painted first and the stone covers its middle, which leaves a gold ring 0.28
    // r wide.
    c.circle(at.x, at.y, r * 1.28).shadow(faded(paint::black, 0.7), r * 0.3, 0, r * 0.15).relief(material::gold, r * 0.16, 0.5);
    c.circle(at.x, at.y, r)
        .fill(Paint::around({at.x, at.y + r * 0.45}, r * 1.3,
                            {{0, pick(stone, 0.78)}, {0.45, pick(stone, 0.5)}, {1, pick(stone, 0.1)}}));
    c.innerGlow(faded(paint::black, 0.7), r * 0.25);
    c.oval(at.x, at.y - r * 0.42, r * 0.6, r * 0.36)
        .fill(Paint::down(at.y - r * 0.8, at.y - r * 0.05, {{0, faded(paint::white, 0.85)}, {1, faded(paint::white, 0.05)}}));
}

void spark(Canvas& c, Point at, double r, Color color) {
    c.circle(at.x, at.y, r * 0.55).fill(Paint::around(at, r * 0.55, {{0, faded(color, 0.8)}, {1, faded(color, 0)}}));
    c.star(at.x, at.y, r, r * 0.09, 4).fill(color);
}

void brush(Canvas& c, double strength) {
    c.shade([&](double x, double y, Color under) {
        // The noise is sampled 30 times more slowly along x than along y, which stretches the
        // grain into streaks. One value goes to all three channels, so it shifts brightness and
        // leaves the opacity alone.
        const double grain = (noise(x * 0.03, y * 0.9, 3, 5) - 0.5) * strength;
        return Color{under.r + grain, under.g + grain, under.b + grain, under.a};
    });
}

void onGround(Canvas& c, double turn, const std::function<void()>& draw) {
    // The turn is nested inside the squash, so a turned circle of radius 100 still becomes an
    // upright oval of 100 by 56.
    c.moved(c.width / 2, c.height / 2, 0, 1, 0.56, [&] { c.moved(0, 0, turn, 1, 1, draw); });
}
