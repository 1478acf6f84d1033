/*
 * Paints the frames, rows, banners and strips of the interface and lists them with their names and
 * sizes. The framed ones are built from the back to the front: a shadow where there is one, then
 * the ground, then the metal rim, then ornaments, since each layer covers part of the one before.
 * Sizes come from the canvas, apart from fixed ornaments and the banner, whose full length is
 * passed in because a picture may show only a part of it.
 */
#include "kit.h"

namespace kit {
// The margin is taken from both sides: 192 with a margin of 5 leaves 182. It keeps room for what
// is painted outside the edge, such as the shadow of a dialog.
Area whole(const Canvas& c, double margin, double radius) {
    return {margin, margin, c.width - 2 * margin, c.height - 2 * margin, radius};
}

void dialog(Canvas& c) {
    const Area a = whole(c, 5, 5);
    c.box(a).shadow(faded(paint::black, 0.85), 3, 0, 1);
    ground(c, a, inkGround);
    rim(c, a, 4);
    const Area line = a.shrunk(10);
    c.box(line).stroke(faded(paint::gold, 0.28), 1);
    // Each fret ends near 3.5 + 42 = 45.5, well short of the middle at 96, so the mirrored corners
    // do not meet.
    inCorners(c, [&] { fretCorner(c, 3.5, 3.5, 42); });
}

void panel(Canvas& c) {
    const Area a = whole(c, 1, 4);
    ground(c, a, {{0, rgb(0x1a2740, 0.92)}, {1, rgb(0x101828, 0.92)}});
    rim(c, a, 2, material::bronze);
}

void inset(Canvas& c) {
    const Area a = whole(c, 1, 5);
    c.box(a).fill(Paint::down(0, c.height, {{0, rgb(0x060a12, 0.85)}, {1, rgb(0x0c1322, 0.75)}}));
    c.innerGlow(faded(paint::black, 0.9), 4, 0, 2);
    // The half point centres the line on a pixel: with a margin of 1 it runs from 1 to 2 instead
    // of being smeared over two columns.
    c.box(a.x + 0.5, a.y + 0.5, a.w - 1, a.h - 1, a.radius)
        .stroke(Paint::down(0, c.height, {{0, rgb(0x000000, 0.9)}, {1, rgb(0x4a5f84, 0.7)}}), 1);
}

void row(Canvas& c, bool chosen) {
    const Area a = whole(c, 1, 4);
    ground(c, a,
           chosen ? Ramp{{0, rgb(0x8a5422)}, {0.5, rgb(0x5e3413)}, {1, rgb(0x3c1e0b)}}
                  : Ramp{{0, rgb(0x273754)}, {0.5, rgb(0x1c2840)}, {1, rgb(0x141e31)}});
    // The box is laid down again because the ground has painted other shapes since its own.
    if (chosen) c.box(a.x, a.y, a.w, a.h, 4).innerGlow(faded(paint::amber, 0.55), 6);
    const Ramp edge = chosen ? Ramp{{0, paint::brightGold}, {1, paint::deepGold}} : Ramp{{0, rgb(0x53698f)}, {1, rgb(0x23304a)}};
    c.box(a.x + 0.5, a.y + 0.5, a.w - 1, a.h - 1, a.radius).stroke(Paint::down(0, c.height, edge), 1);
}

void tip(Canvas& c) {
    const Area a = whole(c, 4, 6);
    c.box(a).shadow(faded(paint::black, 0.9), 2.5, 0, 1);
    c.box(a).fill(Paint::down(a.y, a.y + a.h, {{0, rgb(0x1a2236, 0.97)}, {1, rgb(0x090d17, 0.97)}}));
    rim(c, a, 2);
}

// The title banner of a dialog, `length` points long. The picture shows the part that begins at x = `from`.
void banner(Canvas& c, double length, double from) {
    // Slides the whole banner left so that `from` meets the left edge. A length of 1173 is shown
    // in four parts from 0, 293, 586 and 879; the last one, 294 wide, ends exactly at 1173.
    c.moved(-from, 0, 0, 1, 1, [&] {
        const Area a{34, 8, length - 68, 50, -9};
        c.box(a).shadow(faded(paint::black, 0.8), 4, 0, 2);
        ground(c, a, lacquerGround);
        c.box(a).inside([&] {
            // A unit circle stretched into a wide glow on the lower edge. The surrounding clip
            // keeps its lower half off the canvas below the banner.
            c.moved(length / 2, a.y + a.h, 0, length * 0.36, 36, [&] {
                c.circle(0, 0, 1).fill(Paint::around(
                    {0, 0}, 1, {{0, faded(paint::flame, 0.4)}, {0.5, faded(paint::flame, 0.14)}, {1, faded(paint::flame, 0)}}));
            });
        });
        rim(c, a, 3.5);
        for (const double side : {1.0, -1.0})
            c.moved(side > 0 ? 0 : length, 0, 0, side, 1, [&] {
                cloud(c, {92, 33}, 50);
                // The diamond and its gem are centred on (34, 33), the middle of the left edge of
                // the banner. The pass with -1 mirrors them to the right end.
                c.polygon({{14, 33}, {34, 21}, {54, 33}, {34, 45}})
                    .shadow(faded(paint::black, 0.8), 2, 0, 1)
                    .relief(material::gold, 3, 0.52);
                gem(c, {34, 33}, 5.5, material::jade);
            });
    });
}

void alertFrame(Canvas& c) {
    const Area a = whole(c, 0, 3);
    ground(c, a, {{0, rgb(0x1a2640)}, {1, rgb(0x0e1526)}});
    rim(c, a, 3);
}

void titleStrip(Canvas& c) {
    // The ends keep the lacquer colour at zero opacity, so only the opacity changes along the
    // strip.
    const Ramp across{
        {0, faded(paint::lacquer, 0)}, {0.32, paint::lacquer}, {0.68, paint::lacquer}, {1, faded(paint::lacquer, 0)}};
    const Ramp line{{0, faded(paint::gold, 0)}, {0.33, paint::brightGold}, {0.67, paint::brightGold}, {1, faded(paint::gold, 0)}};
    c.box(0, 2, c.width, c.height - 4).fill(Paint::line({0, 0}, {c.width, 0}, across));
    c.box(0, 2, c.width, 1).fill(Paint::line({0, 0}, {c.width, 0}, line));
    c.box(0, c.height - 3, c.width, 1).fill(Paint::line({0, 0}, {c.width, 0}, line));
    cloud(c, {96, c.height / 2}, 34);
    // On a width of 378 the second cloud is centred at 282.
    c.mirrored([&] { cloud(c, {96, c.height / 2}, 34); });
}

void noticeStrip(Canvas& c) {
    const Color dark = rgb(0x04060b, 0.62);
    const Ramp across{{0, faded(dark, 0)}, {0.18, dark}, {0.82, dark}, {1, faded(dark, 0)}};
    c.box(0, 0, c.width, c.height).fill(Paint::line({0, 0}, {c.width, 0}, across));
}

void backdrop(Canvas& c) { c.box(0, 0, c.width, c.height).fill(rgb(0x04060b, 0.72)); }

Pictures panels() {
    Pictures all{
        {"ui_base", "dialog_scale9", 192, 192, dialog},
        {"ui_base", "panel_scale9", 60, 60, panel},
        {"ui_base", "inset_scale9", 48, 48, inset},
        {"ui_base", "row_scale9", 48, 48, [](Canvas& c) { row(c, false); }},
        {"ui_base", "row2_scale9", 48, 48, [](Canvas& c) { row(c, true); }},
        {"ui_base", "tip_scale9", 60, 60, tip},
        {"ui_base", "title#mir#_1", 260, 66, [](Canvas& c) { banner(c, 520, 0); }},
        {"ui_tishimianban", "alert_colorBg_scale9", 100, 100, backdrop, 1},
        {"ui_tishimianban", "main_strengp_di", 21, 21, alertFrame},
        {"ui_tishimianban", "wenzidi1", 378, 36, titleStrip},
        {"assets/icon", "stag_label_1.png", 346, 33, noticeStrip, 1},
    };
    // Neighbouring parts overlap by one column.
    for (int part = 0; part < 4; ++part)
        all.push_back({"ui_base", "title#split" + std::to_string(part + 1) + "_1", 294, 66,
                       [part](Canvas& c) { banner(c, 1173, part * 293); }});
    return all;
}
}
