/*
 * Lists the merge pictures, an entry giving pack, name, size and drawing function, and hands the
 * listing function to a Painter at namespace scope. Nothing is drawn while the list is built; the
 * entries hold callbacks that get a canvas later. The boss scene works from back to front, so the
 * order of its calls decides what covers what.
 */
#include "kit.h"
#include "landscape.h"

// Pictures for the events after several game servers were merged into one.
namespace {

const Mood bloodMoon{.sky = {{0, rgb(0x14060c)}, {0.55, rgb(0x5a1a1c)}, {1, rgb(0xc0602e)}},
                     .light = {270, 170},
                     .radius = 96,
                     .glow = rgb(0xff8a4a),
                     .disc = rgb(0xffd2a0),
                     .haze = rgb(0x8a3a2c),
                     .rock = rgb(0x180a0e),
                     .horizon = 330};

void bossScene(Canvas& c) {
    sky(c, bloodMoon);
    // Both ridges are open from 120 to 420, whose middle is 270, the x of the pagoda and of the
    // moon.
    ridge(c, bloodMoon, {.foot = 340, .height = 190, .width = 180, .far = 0.7, .seed = 31, .gapFrom = 120, .gapTo = 420});
    mistBand(c, bloodMoon, 300, 60, 0.7, 32);
    ridge(c, bloodMoon, {.foot = 420, .height = 150, .width = 240, .far = 0.1, .seed = 33, .gapFrom = 120, .gapTo = 420});
    pagoda(c, {270, 398}, 310, 6, rgb(0x1a0a0e), paint::flame);
    c.text(serif, 76, {690, 160}, "决战首领").glow(kit::outline::brown, 4, 4).relief(material::gold, 3, 0.78);
    c.text(sans, 26, {690, 234}, "群魔乱舞，英雄出手").fill(paint::cream);
    rim(c, kit::whole(c), 2, material::bronze);
    inCorners(c, [&] { fretCorner(c, 6, 6, 28); });
}

void wareStand(Canvas& c) {
    const Point centre{c.width / 2, c.height / 2};
    // Radius 96 stays inside the half side of 100, so the light fades out before the picture's
    // edge.
    c.circle(centre.x, centre.y, 96)
        .fill(Paint::around(centre, 96, {{0, faded(paint::violet, 0.7)}, {1, faded(paint::violet, 0)}}));
    c.star(centre.x, centre.y, 94, 44, 16)
        .fill(Paint::around(centre, 94, {{0, faded(paint::cream, 0.5)}, {1, faded(paint::violet, 0)}}));
    // The first element names the type that the bare braces after it take.
    for (const Point at : {Point{26, 40}, {172, 34}, {22, 158}, {178, 164}}) spark(c, at, 8, paint::brightGold);
}

Pictures mergePictures() {
    const std::string pack = "ui_hequhuodong";
    Pictures all{
        kit::caption(pack, "mergetitle_1", "合服盛典", 160, 40, {material::gold, kit::outline::brown}),
        {pack, "mergebosses_1", 992, 400, bossScene, 1},
        {pack, "mergeware_1", 200, 200, wareStand},
    };
    kit::inStates(all, pack, "mergetab", 164, 66, [](Canvas& c, kit::State state) { kit::tab(c, state, true); });
    return all;
}

const Painter paintsMerge{mergePictures};

}
