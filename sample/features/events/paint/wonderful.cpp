/*
 * Lists the pictures of an events window with its shop and its prize wheel, and passes the listing
 * function to a Painter. The wheel, its pointer and its knob are separate pictures, so each is
 * drawn around the middle of its own canvas. Glowing icons share a helper, and large letters are
 * painted twice, first the outline and then the fill. Backgrounds that would spill over rounded
 * corners are drawn inside their box, and the frame is added after them.
 */
#include "kit.h"
#include "landscape.h"

namespace {

const std::string wonderfulPack = "ui_jingcaihuodong";
const kit::Lettering wonderfulGold{material::gold, kit::outline::brown};

// This picture is dark, so that the texts on it can be read.
void wonderfulScene(Canvas& c) {
    const Area all = kit::whole(c, 1, 8);
    const Mood sunset{.sky = {{0, rgb(0x1a1226)}, {0.55, rgb(0x4a1a24)}, {1, rgb(0x8a3a22)}},
                      .light = {656, 32},
                      .radius = 17,
                      .glow = paint::flame,
                      .disc = paint::amber,
                      .haze = rgb(0x4a1a24),
                      .rock = paint::night,
                      .horizon = 110};
    c.box(all).inside([&] {
        sky(c, sunset);
        // The values stand for foot, height, width, far and seed, in that order. The feet at 140
        // and 150 lie below the lower edge at 132, so the bases of the ridges never show.
        ridge(c, sunset, {140, 70, 120, 0.65, 3});
        ridge(c, sunset, {150, 56, 160, 0.2, 8});
        // Darkens the finished landscape, more at the left than at the right. It has to follow the
        // ridges, and the frame comes later so that it keeps its full colour.
        c.box(0, 0, c.width, c.height)
            .fill(Paint::line({0, 0}, {c.width, 0}, {{0, faded(paint::night, 0.75)}, {1, faded(paint::night, 0.45)}}));
    });
    c.box(all).stroke(paint::deepGold, 2);
    inCorners(c, [&] { fretCorner(c, 6, 6, 20); });
}

// The light's radius equals the icon's side, so the glow is twice as wide as the icon. Side 84
// gives a scale of 84 / 64 = 1.3125.
void iconInLight(Canvas& c, Point centre, double side, const std::function<void(Canvas&)>& icon) {
    c.circle(centre.x, centre.y, side)
        .fill(Paint::around(centre, side, {{0, faded(paint::amber, 0.55)}, {1, faded(paint::amber, 0)}}));
    c.moved(centre.x - side / 2, centre.y - side / 2, 0, side / 64, side / 64, [&] { icon(c); });
}

void treasureHeap(Canvas& c) {
    const Area all = kit::whole(c, 1, 8);
    const Point middle{c.width / 2, 210};
    c.box(all).fill(Paint::around(middle, 400, {{0, rgb(0x6b2418)}, {0.6, rgb(0x2b1226)}, {1, paint::night}}));
    c.box(all).inside([&] { c.star(middle.x, middle.y, 330, 90, 16).fill(faded(paint::amber, 0.08)); });
    iconInLight(c, middle, 190, kit::chest);
    iconInLight(c, {96, 310}, 84, kit::coins);
    iconInLight(c, {286, 310}, 84, kit::ingot);
    for (const Point at : {Point{70, 120}, {310, 96}, {330, 240}}) spark(c, at, 13, paint::brightGold);
    // Outline first, fill second, at the same point: the fill then covers the part of the stroke
    // that runs into the letters. The gradient from 390 to 434 spans the 44 units of the text
    // around y 412.
    c.text(serif, 44, {middle.x, 412}, "限时特惠").shadow(paint::black, 4, 0, 2).stroke(kit::outline::brown, 5);
    c.text(serif, 44, {middle.x, 412}, "限时特惠")
        .fill(Paint::down(390, 434, {{0, paint::white}, {0.4, paint::brightGold}, {1, paint::gold}}));
    c.box(all).stroke(paint::deepGold, 2);
    inCorners(c, [&] { fretCorner(c, 8, 8, 26); });
}

void mysteryWare(Canvas& c) {
    kit::panel(c);
    const Point cell{c.width / 2, 169};
    c.circle(cell.x, cell.y, 92).fill(Paint::around(cell, 92, {{0, faded(paint::violet, 0.6)}, {1, faded(paint::violet, 0)}}));
    // Eight points stand 45 degrees apart, so a turn of 22.5 is half a step and puts a notch, not
    // a point, at the top.
    c.star(cell.x, cell.y, 88, 62, 8, 22.5).drawn(1.5).fill(faded(paint::gold, 0.6));
    c.box(24, 62, c.width - 48, 1).fill(faded(paint::gold, 0.5));
}

void needPlate(Canvas& c) {
    // A margin of 1 leaves a height of 38, so a corner radius of 19 rounds the ends fully. The
    // ingot, halved to 32, sits at y 4 to be centred in the 40.
    c.box(kit::whole(c, 1, 19)).fill(faded(paint::black, 0.35)).stroke(faded(paint::gold, 0.4), 1);
    c.moved(8, 4, 0, 0.5, 0.5, [&] { kit::ingot(c); });
}

// The client expects two sectors to meet at the top.
void wheelOfEight(Canvas& c) {
    constexpr int sectors = 8;
    const Point m{c.width / 2, c.height / 2};
    const double radius = c.width / 2 - 26;
    c.circle(m.x, m.y, c.width / 2 - 4).shadow(paint::black, 4).relief(material::gold, 10, 0.5);
    // Colours alternate by parity, so the number of sectors must be even or the first and last
    // would match where they meet.
    for (int i = 0; i < sectors; ++i) {
        const Ramp& ground = i % 2 == 0 ? kit::redFace.ground : kit::blueFace.ground;
        c.moved(m.x, m.y, i * 360.0 / sectors, 1, 1, [&] {
            c.circle(0, 0, radius).inside([&] {
                // The triangle spans the 45 degrees clockwise from the top, which fits eight
                // sectors only. It reaches past the rim, and the circle trims it to an arc. Sector
                // 0 starts at the top and sector 7 ends there.
                c.polygon({{0, 0}, {0, -2 * radius}, {2 * radius, -2 * radius}})
                    .fill(Paint::around({0, 0}, radius, {{0, pick(ground, 1)}, {1, pick(ground, 0)}}));
                c.box(-1, -radius, 2, radius).fill(paint::gold);
            });
        });
    }
    c.circle(m.x, m.y, radius).stroke(paint::bronze, 3);
    // Three lamps to a sector make 24, one every 15 degrees. Every third is white and falls on a
    // border between sectors, as 3 * 15 = 45.
    for (int i = 0; i < 3 * sectors; ++i)
        c.moved(m.x, m.y, i * 15.0, 1, 1, [&] {
            // For a canvas of 572 this is -271, midway between the sectors' edge at 260 and the
            // gold disc's edge at 282.
            const double y = 15 - c.height / 2;
            c.circle(0, y, 5).glow(paint::amber, 4).fill(i % 3 == 0 ? paint::white : paint::brightGold);
        });
    // Comes last to cover the tips of the sectors.
    c.circle(m.x, m.y, 74).shadow(paint::black, 5).relief(material::bronze, 5);
}

void wheelPointer(Canvas& c) {
    const double x = c.width / 2;
    // Mirrored about x, with the tip at y 6 pointing up. The polygon stays current for the shadow
    // and relief on the next line.
    c.polygon({{x, 6}, {x + 22, 62}, {x + 13, 58}, {x + 13, 150}, {x - 13, 150}, {x - 13, 58}, {x - 22, 62}});
    c.shadow(paint::black, 4, 0, 2).relief(material::gold, 4, 0.6);
}

void spinKnob(Canvas& c, kit::State state) {
    // The corner radius is half of the side left by the margin, 55 of 110, which makes the face
    // round.
    kit::face(c, kit::whole(c, 3, c.width / 2 - 3), kit::redFace, state);
    const Point middle{c.width / 2, c.height / 2};
    c.text(serif, 34, middle, "抽奖").shadow(paint::black, 3, 0, 1).stroke(kit::outline::blood, 4);
    // Repeats the text over its outline. Only the fill depends on the state here, so a disabled
    // knob has the same outline with paler letters.
    c.text(serif, 34, middle, "抽奖").fill(state == kit::disabled ? paint::mist : paint::brightGold);
}

void drawScroll(Canvas& c, const Ramp& seal) {
    kit::scroll(c);
    gem(c, {46, 46}, 9, seal);
}

Pictures wonderfulPictures() {
    using namespace kit;
    // The knob is listed by hand in two states, up and disabled, while the tab added below goes
    // through inStates.
    Pictures all{
        caption(wonderfulPack, "jchd_title_1", "精彩活动", 160, 40, wonderfulGold),
        {wonderfulPack, "jchd_scene_1", 900, 132, wonderfulScene},
        {wonderfulPack, "jchd_treasure_1", 380, 486, treasureHeap},
        {wonderfulPack, "jchd_ware_1", 218, 392, mysteryWare},
        {wonderfulPack, "jchd_need_1", 200, 40, needPlate},
        {wonderfulPack, "jchd_coins_1", 64, 64, coins},
        caption(wonderfulPack, "jchd_invested_1", "已投资", 128, 46, {material::jade, outline::forest}),
        {wonderfulPack, "goumailicai_1", 140, 56, [](Canvas& c) { button(c, amberFace, up); }},
        {wonderfulPack, "jchd_help_1", 140, 56, [](Canvas& c) { button(c, blueFace, up); }},
        {wonderfulPack, "jchd_wheel_1", 572, 572, wheelOfEight},
        {wonderfulPack, "jchd_pointer_1", 64, 160, wheelPointer},
        {wonderfulPack, "jchd_spin_1", 116, 116, [](Canvas& c) { spinKnob(c, up); }},
        {wonderfulPack, "jchd_spin_31", 116, 116, [](Canvas& c) { spinKnob(c, disabled); }},
        {"itemicons", "itemicon_600", 64, 64, [](Canvas& c) { drawScroll(c, material::red); }},
        {"itemicons", "itemicon_601", 64, 64, [](Canvas& c) { drawScroll(c, material::jade); }},
    };
    inStates(all, wonderfulPack, "yeqiean", 260, 72, [](Canvas& c, State state) { tab(c, state, true); });
    return all;
}

const Painter paintsWonderful{wonderfulPictures};

}
