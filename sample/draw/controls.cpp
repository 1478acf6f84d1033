/*
 * Paints the small parts of the interface, such as check boxes, bars, cells, the joystick and
 * animation frames, and lists them in `controls`. Most are built up in layers: shadow or glow
 * first, then the body, then gloss, rim or gem on top. A path lasts until the next shape is added
 * after painting, so several effects in a row often share one path. Animation frames are computed
 * from a frame number or an angle so that the last leads back into the first.
 */
#include "kit.h"

#include <cmath>

namespace kit {
void checkBox(Canvas& c, bool round, bool ticked, bool enabled) {
    const double size = c.width;
    // With `round`, the radius is half the side of the area, which makes it a circle: at 36 the
    // side is 32 and the radius 16.
    const Area a{2, 2, size - 4, size - 4, round ? size / 2 - 2 : 5};
    ground(c, a, {{0, rgb(0x060a12)}, {1, rgb(0x18233a)}});
    c.box(a).innerGlow(faded(paint::black, 0.8), 3, 0, 2);
    rim(c, a, 2.4, enabled ? material::gold : material::iron);
    if (!ticked) return;
    if (round) {
        gem(c, {size / 2, size / 2}, size * 0.2, enabled ? material::jade : material::iron);
        return;
    }
    // The tick has fixed coordinates for a picture of 36 by 36. The ground scales with the width,
    // but this path does not.
    c.path("M 8 17 L 12 14.4 L 16 20.4 C 20 13 25 8 31.5 4.4 C 25.4 11 20.4 19 17.2 28 L 15 28 Z");
    c.shadow(faded(paint::black, 0.9), 1, 0, 1).relief(enabled ? material::gold : material::iron, 1.4, 0.7);
}

void barGround(Canvas& c) {
    const Area a{0, 0, c.width, c.height, c.height / 2};
    c.box(a).fill(Paint::down(0, c.height, {{0, rgb(0x04070d)}, {1, rgb(0x16203a)}}));
    // Still works on the box filled above, as no new shape has begun.
    c.innerGlow(faded(paint::black, 0.9), 2.5, 0, 1.5);
    rim(c, a, 2, material::bronze);
}

void barFill(Canvas& c, const Ramp& metal) {
    const Area a{0, 0, c.width, c.height, c.height / 2};
    // The tones fall from light at the top to dark at 60% and rise again below, so the flat bar
    // looks like a round tube.
    const Ramp liquid{{0, pick(metal, 0.72)}, {0.35, pick(metal, 0.55)}, {0.6, pick(metal, 0.38)}, {1, pick(metal, 0.55)}};
    c.box(a).fill(Paint::down(0, c.height, liquid)).innerGlow(faded(pick(metal, 0.1), 0.6), 1.5);
    c.box(a.x + 4, a.y + 1.5, a.w - 8, a.h * 0.3, a.h * 0.15)
        .fill(Paint::down(0, a.h * 0.4, {{0, faded(paint::white, 0.75)}, {1, faded(paint::white, 0.1)}}));
}

void thumb(Canvas& c, bool pressed) {
    const double m = c.width / 2;
    // The middle of this diamond is at m, m - 1, where the gem goes. That holds for a square
    // picture: at 40 the points are at 2 and 36 in height, with 19 between them.
    c.polygon({{m, 2}, {c.width - 3, m - 1}, {m, c.height - 4}, {3, m - 1}}).shadow(faded(paint::black, 0.9), 2.5, 0, 1.5);
    c.relief(material::gold, 3, pressed ? 0.7 : 0.55);
    gem(c, {m, m - 1}, m * 0.32, pressed ? material::red : material::jade);
}

void edit(Canvas& c) {
    const Area a{1, 1, c.width - 2, c.height - 2, 4};
    c.box(a).fill(Paint::down(0, c.height, {{0, rgb(0x05080f, 0.95)}, {1, rgb(0x111a2c, 0.95)}}));
    c.innerGlow(faded(paint::black, 0.9), 4, 0, 2);
    rim(c, a, 1.6, material::bronze);
}

void combo(Canvas& c) {
    edit(c);
    // Arrow and divider are measured from the right edge, so they stay there at any width: at 80
    // they are at x = 58 and 41.
    const double x = c.width - 22, y = c.height / 2;
    c.box(c.width - 39, 5, 1, c.height - 10).fill(faded(paint::gold, 0.35));
    c.polygon({{x - 8, y - 4}, {x + 8, y - 4}, {x, y + 6}})
        .shadow(faded(paint::black, 0.9), 1.5, 0, 1)
        .relief(material::gold, 1.5, 0.6);
}

void dropDown(Canvas& c) {
    const Area a{1, 1, c.width - 2, c.height - 2, 4};
    ground(c, a, {{0, rgb(0x1d2942, 0.98)}, {1, rgb(0x0d1422, 0.98)}});
    rim(c, a, 2);
}

// `margin` leaves room around the dot for its shadow. The cream circle shows as an edge 1.4 wide
// around the stone. The stone is brightest below its middle and has a white gloss above, which
// makes it look like glass.
void dot(Canvas& c, const Ramp& stone, double margin) {
    const double r = c.width / 2 - margin, m = c.width / 2;
    c.circle(m, m, r).shadow(faded(paint::black, 0.9), 1.6, 0, 0.8);
    c.circle(m, m, r).fill(paint::cream);
    c.circle(m, m, r - 1.4)
        .fill(Paint::around({m, m + r * 0.5}, r * 1.4, {{0, pick(stone, 0.7)}, {0.6, pick(stone, 0.5)}, {1, pick(stone, 0.3)}}));
    c.oval(m, m - r * 0.42, r * 0.5, r * 0.28)
        .fill(Paint::down(m - r * 0.7, m, {{0, faded(paint::white, 0.85)}, {1, faded(paint::white, 0.1)}}));
}

void selection(Canvas& c) {
    const Area a{7, 7, c.width - 14, c.height - 14, 5}, in = a.shrunk(2.5);
    // The inner box overlaps the outer one, and `cut` turns that overlap into a hole. At 64 the
    // outer box is 50 wide and the inner 45, which leaves a frame of 2.5. The margin of 7 gives
    // the glow space.
    auto ring = [&]() -> Canvas& { return c.box(a).box(in).cut(); };
    ring().glow(faded(paint::amber, 0.9), 4, 2.4);
    ring().fill(paint::brightGold);
    ring().relief(material::gold, 1, 0.8);
}

// One of the nine parts of a thin frame. `index` counts them from the upper left, row by row.
void frameNinth(Canvas& c, int index) {
    // Lays out the whole frame, three pictures wide and high, and shifts it so that the wanted
    // part falls on the canvas; the rest lies outside. For index 5 at 8 by 8, column 2 and row 1
    // give x = -15.5 and y = -7.5. With a width of 23 the right edge lands at 7.5, and no other
    // edge is visible. The divisions by 3 must stay whole-number ones.
    const Area a{0.5 - index % 3 * c.width, 0.5 - index / 3 * c.height, 3 * c.width - 1, 3 * c.height - 1, 4};
    c.box(a).fill(faded(paint::amber, 0.06));
    c.box(a).box(a.shrunk(1.5)).cut().fill(paint::brightGold);
}

void expander(Canvas& c, bool open) {
    c.path(open ? "M 1.5 4 L 13.5 4 L 7.5 13 Z" : "M 3 1.5 L 12 7.5 L 3 13.5 Z").relief(material::gold, 1.2, 0.7);
}

// Two lights that run round a cell.
void halo(Canvas& c, double turn) {
    const double m = c.width / 2, r = m - 8;
    // The lights are half a turn apart and alike, so a half turn brings the picture back to its
    // start.
    for (const double head : {turn, turn + 180})
        c.moved(m, m, head, 1, 1, [&] {
            // The quarter circle runs from the top to the right, where the head is. The fill below
            // uses the same path and fades towards the top, which gives a tail behind the head as
            // `turn` grows.
            c.arc(0, 0, r, -90, 0).drawn(3).glow(faded(paint::amber, 0.5), 3);
            c.fill(Paint::down(-r, 0, {{0, faded(paint::amber, 0)}, {1, paint::brightGold}}));
            spark(c, {r, 0}, 8);
        });
}

void cell(Canvas& c, const Ramp& quality, double light) {
    const Area a{1, 1, c.width - 2, c.height - 2, 6};
    // `light` sets how much of the quality colour enters the ground: 0 gives the plain dark cell.
    ground(c, a, {{0, rgb(0x0a0f1a)}, {1, mix(rgb(0x1a2438), pick(quality, 0.4), light)}});
    c.box(a).innerGlow(faded(pick(quality, 0.6), light), 9);
    rim(c, a, 3, quality);
    const double s = c.width;
    // The corner pieces are clipped to the rounded cell, or their square tips would stick out. At
    // 0.1 the iron cell has none.
    if (light > 0.3)
        c.box(a.shrunk(1)).inside([&] {
            inCorners(c, [&] { c.polygon({{2, 2}, {s * 0.16, 2}, {2, s * 0.16}}).relief(quality, 1, 0.72); });
        });
}

void padlock(Canvas& c) {
    const double m = c.width / 2;
    c.arc(m, 17, 8, 180, 360).drawn(4).shadow(faded(paint::black, 0.8), 1.5, 0, 1).relief(material::silver, 1.2, 0.55);
    // The straight ends of the shackle continue the arc at x = 12 and 28. They reach down to 21,
    // and the body, painted next from 18 on, hides their ends.
    c.path("M 12 16 L 12 21 M 28 16 L 28 21").drawn(4).relief(material::silver, 1.2, 0.5);
    c.box(7, 18, 26, 18, 4).shadow(faded(paint::black, 0.8), 2, 0, 1.5).relief(material::gold, 2.4, 0.5);
    // Without `cut` the overlap of circle and box stays filled, so they join into one keyhole.
    c.circle(m, 25, 2.8).box(m - 1.3, 25, 2.6, 6).fill(paint::bronze);
}

void star(Canvas& c, bool lit) {
    const double m = c.width / 2;
    c.star(m, m + 1, m - 2, m * 0.46, 5).shadow(faded(paint::black, 0.9), 1.6, 0, 1);
    c.relief(lit ? material::gold : material::iron, 2.6, lit ? 0.66 : 0.22);
}

void stick(Canvas& c) {
    const double m = c.width / 2, r = m - 4;
    c.circle(m, m, r).fill(
        Paint::around({m, m}, r, {{0, rgb(0x0b1220, 0.25)}, {0.7, rgb(0x0b1220, 0.5)}, {1, rgb(0x1b2a45, 0.75)}}));
    // Two circles with `cut` leave a ring 4 wide.
    c.circle(m, m, r).circle(m, m, r - 4).cut().shadow(faded(paint::black, 0.7), 3).relief(material::gold, 1.8, 0.5);
    c.circle(m, m, r * 0.56).stroke(faded(paint::gold, 0.35), 1.5);
    for (int side = 0; side < 8; ++side)
        c.moved(m, m, side * 45, 1, 1, [&] {
            // Even sides are the four main directions; the diagonals between them get smaller and
            // darker arrows.
            const double far = r - 11, size = side % 2 ? 5 : 10;
            c.polygon({{-size, -far + size}, {0, -far}, {size, -far + size}, {0, -far + size * 0.6}});
            c.shadow(faded(paint::black, 0.7), 1.5).relief(material::gold, 1, side % 2 ? 0.4 : 0.62);
        });
}

void knob(Canvas& c, bool pressed) {
    const double m = c.width / 2, r = m - 5;
    // Painted before the body, which then covers all of the glow but the part outside the knob.
    if (pressed) c.circle(m, m, r).glow(faded(paint::amber, 0.8), 5, 1.8);
    c.circle(m, m, r).shadow(faded(paint::black, 0.9), 4, 0, 2).relief(material::gold, 4, 0.5);
    // The blue cap is 6 smaller than the gold body, which remains visible as a ring. The cloud
    // comes next and the gloss last, so the cloud seems to lie under glass.
    c.circle(m, m, r - 6)
        .fill(Paint::around({m, m + r * 0.4}, r * 1.2, {{0, rgb(0x3f679c)}, {0.6, rgb(0x1c3150)}, {1, rgb(0x0c1526)}}));
    c.innerGlow(faded(paint::black, 0.8), 4);
    cloud(c, {m, m + 3}, r * 0.8);
    c.oval(m, m - r * 0.48, r * 0.5, r * 0.2)
        .fill(Paint::down(m - r * 0.7, m - r * 0.25, {{0, faded(paint::white, 0.45)}, {1, faded(paint::white, 0)}}));
}

// Eight petals, and two lights that move round them.
void spinner(Canvas& c, int frame) {
    const double m = c.width / 2;
    for (int petal = 0; petal < 8; ++petal) {
        // The number of frames since a light passed this petal. Adding 8 keeps the value positive,
        // because % would give a negative result for frame 0 and petal 7; with it the age is 1. In
        // frame 1, petals 1 and 5 have age 0 and glow. Ages repeat after four frames, which is why
        // four pictures are enough.
        const int age = (frame - petal + 8) % 4;
        c.moved(m, m, petal * 45, 1, 1, [&] {
            auto leaf = [&]() -> Canvas& { return c.path("M 0 -14 C 7 -20 6 -28 0 -34 C -6 -28 -7 -20 0 -14 Z"); };
            if (age == 0) leaf().glow(faded(paint::amber, 0.9), 4, 2);
            // The tone falls with age: 0.72, 0.55, 0.38, 0.21.
            leaf().relief(material::gold, 2, 0.72 - age * 0.17);
        });
    }
    gem(c, {m, m}, 6, material::jade);
}

Pictures controls() {
    Pictures all{
        {"ui_base", "bar_scale9", 60, 20, barGround},
        {"ui_base", "bar_red_scale9", 56, 14, [](Canvas& c) { barFill(c, material::red); }},
        {"ui_base", "bar_blue_scale9", 56, 14, [](Canvas& c) { barFill(c, material::blue); }},
        {"ui_base", "bar_green_scale9", 56, 14, [](Canvas& c) { barFill(c, material::jade); }},
        {"ui_base", "bar_gold_scale9", 56, 14, [](Canvas& c) { barFill(c, material::gold); }},
        {"ui_base", "thumb_1", 40, 40, [](Canvas& c) { thumb(c, false); }},
        {"ui_base", "thumb_21", 40, 40, [](Canvas& c) { thumb(c, true); }},
        {"ui_base", "edit_scale9", 48, 44, edit},
        {"ui_base", "combo_scale9", 80, 44, combo},
        {"ui_base", "paopao_9", 220, 250, dropDown},
        {"ui_base", "list_scale9", 48, 48, dropDown},
        {"ui_base", "scroll_scale9", 10, 40,
         [](Canvas& c) { c.box(1, 1, 8, 38, 4).fill(faded(paint::black, 0.6)).relief(material::gold, 1.4, 0.5); }},
        {"ui_base", "redtip_1", 23, 23, [](Canvas& c) { dot(c, material::red); }, 4},
        {"ui_base", "yellowtip_1", 23, 23, [](Canvas& c) { dot(c, material::gold); }, 4},
        {"ui_control", "redhint_1", 23, 23, [](Canvas& c) { dot(c, material::red); }, 4},
        {"ui_control", "yellowhint_1", 23, 23, [](Canvas& c) { dot(c, material::gold); }, 4},
        {"ui_base", "badge_1", 32, 32, [](Canvas& c) { dot(c, material::red); }},
        {"ui_base", "select_scale9", 64, 64, selection},
        {"ui_base", "expand_1", 15, 15, [](Canvas& c) { expander(c, false); }},
        {"ui_base", "collapse_1", 15, 15, [](Canvas& c) { expander(c, true); }},
        {"ui_base", "lock_1", 40, 40, padlock},
        {"ui_base", "star_1", 32, 32, [](Canvas& c) { star(c, true); }},
        {"ui_base", "star_2", 32, 32, [](Canvas& c) { star(c, false); }},
        {"ui_base", "joystick_1", 220, 220, stick},
        {"ui_base", "joyknob_1", 92, 92, [](Canvas& c) { knob(c, false); }},
        {"ui_base", "joyknob_21", 92, 92, [](Canvas& c) { knob(c, true); }},
    };
    // The number stands for a pair of ticked and enabled, and the check box and the radio button
    // share it: 21 is empty and disabled, 31 ticked and disabled.
    for (const auto& [number, ticked, enabled] :
         {std::tuple{1, false, true}, {11, true, true}, {21, false, false}, {31, true, false}}) {
        all.push_back(
            {"ui_base", "check_" + std::to_string(number), 36, 36, [=](Canvas& c) { checkBox(c, false, ticked, enabled); }});
        all.push_back(
            {"ui_base", "radio_" + std::to_string(number), 36, 36, [=](Canvas& c) { checkBox(c, true, ticked, enabled); }});
    }
    for (int i = 0; i < 9; ++i)
        all.push_back({"ui_base", "selectrect_" + std::to_string(i + 1), 8, 8, [=](Canvas& c) { frameNinth(c, i); }});
    int quality = 0;
    // The order sets the names, from `cell_1` for iron to `cell_5` for gold. The lambda keeps its
    // own copy of the ramp, as this list is gone when the picture is painted.
    for (const auto& [metal, light] : {std::pair{material::iron, 0.1},
                                       {material::jade, 0.4},
                                       {material::blue, 0.45},
                                       {material::violet, 0.5},
                                       {material::gold, 0.5}})
        all.push_back({"ui_base", "cell_" + std::to_string(++quality), 80, 80, [=](Canvas& c) { cell(c, metal, light); }});
    // Eight steps of 22.5 degrees make the half turn after which `halo` repeats.
    for (int frame = 0; frame < 8; ++frame)
        all.push_back({"ui_base", "halo_" + std::to_string(frame + 1), 80, 80, [=](Canvas& c) { halo(c, frame * 22.5); }});
    // Single files, in no pack: this loading animation is shown before any pack is read.
    for (int frame = 0; frame < 4; ++frame)
        all.push_back({"assets/res_and/textures", "loading" + std::to_string(frame + 1) + ".png", 80, 80,
                       [=](Canvas& c) { spinner(c, frame); }});
    return all;
}
}
