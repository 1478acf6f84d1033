/*
 * Paints the pictures of the worship dialog: a caption, a stage with pillars, steps and carpet,
 * the mark with the lord's title, a shade and the help button in its states. The functions only
 * draw on the canvas they are given; `worshipPictures` joins them to a pack, a name and a size,
 * and the static `Painter` gets that function rather than a finished list.
 */
#include "kit.h"

// Pictures for the dialog in which players worship the city's lord.
namespace {

const std::string worshipPack = "ui_worship";

void throneRoom(Canvas& c) {
    const double floor = 500, middle = 205; // where the figure stands
    const Area all = kit::whole(c, 1, 8);
    c.box(all).fill(Paint::around({middle, 260}, 430, {{0, rgb(0x6a2a1c)}, {0.5, rgb(0x341318)}, {1, paint::night}}));
    // Everything up to the rim is drawn inside the area because it overruns: the right pillar
    // stands at 341 and reaches 359 in a picture 350 wide.
    c.box(all).inside([&] {
        for (const double x : {middle - 136, middle + 136}) {
            c.box(x - 18, 40, 36, floor - 40);
            kit::carve(c, material::red, 3, 0.42);
            for (const double y : {40.0, floor - 16}) {
                c.box(x - 26, y, 52, 16, 3);
                kit::carve(c, material::gold, 2, 0.5);
            }
        }
        c.star(middle, 280, 240, 90, 16)
            .fill(Paint::around({middle, 280}, 240, {{0, faded(paint::cream, 0.28)}, {1, faded(paint::amber, 0)}}));
        for (int step = 0; step < 3; ++step) {
            // Steps are 22 apart but 24 high, so each overlaps the next by 2, and the last ends at
            // 572, the bottom of the stage.
            c.box(middle - 110 - 34 * step, floor + 4 + 22 * step, 220 + 68 * step, 24, 3);
            kit::carve(c, material::bronze, 2, 0.45);
        }
        c.polygon({{middle - 60, floor + 4}, {middle + 60, floor + 4}, {middle + 96, c.height}, {middle - 96, c.height}})
            .fill(Paint::down(floor, c.height, {{0, paint::cinnabar}, {1, paint::lacquer}}));
    });
    rim(c, all, 2, material::bronze);
}

void lordMark(Canvas& c) {
    kit::face(c, kit::whole(c, 2, 8), kit::redFace, kit::up);
    c.text(serif, 28, {c.width / 2, c.height / 2}, "龙城之主").relief(material::gold, 1.5, 0.8);
}

Pictures worshipPictures() {
    Pictures all{
        kit::caption(worshipPack, "worshiptitle_1", "膜拜城主", 160, 40, {material::gold, kit::outline::brown}),
        {worshipPack, "worshipstage_1", 350, 572, throneRoom},
        {worshipPack, "lordmark_1", 160, 48, lordMark},
        {worshipPack, "worshipshade_scale9", 8, 8, [](Canvas& c) { c.box(0, 0, 8, 8).fill(faded(paint::black, 0.6)); }},
    };
    kit::inStates(all, worshipPack, "worshiphelp", 56, 56,
                  [](Canvas& c, kit::State state) { kit::face(c, kit::whole(c, 3, 25), kit::blueFace, state); });
    return all;
}

const Painter paintsWorship{worshipPictures};

}
