#include "kit.h"
#include "landscape.h"

#include <cmath>

namespace {

// A band that is strongest in the middle and fades out to both sides.
void fadingBand(Canvas& c, double top, double height, Color color) {
    const Ramp fade{{0, faded(color, 0)}, {0.25, color}, {0.75, color}, {1, faded(color, 0)}};
    c.box(0, top, c.width, height).fill(Paint::line({0, 0}, {c.width, 0}, fade));
}

void gildedBand(Canvas& c, Color ground) {
    fadingBand(c, 2, c.height - 4, ground);
    fadingBand(c, 1, 1.5, paint::gold);
    fadingBand(c, c.height - 2.5, 1.5, paint::gold);
}

// Moonlit peaks behind a round dais. The figure's feet stand at 364, 436.
void dollStage(Canvas& c) {
    const Mood night{.sky = {{0, rgb(0x0a1228)}, {0.55, rgb(0x1c3260)}, {1, rgb(0x46689c)}},
                     .light = {364, 214},
                     .radius = 128,
                     .glow = rgb(0x4f7cc4),
                     .disc = rgb(0x8fb0e0),
                     .haze = rgb(0x47679a),
                     .rock = rgb(0x0d162b),
                     .horizon = 420,
                     .stars = 0.6};
    const Area whole = kit::whole(c, 1, 8);
    sky(c, night);
    ridge(c, night, {.foot = 420, .height = 210, .width = 70, .far = 0.65, .seed = 5, .gapFrom = 270, .gapTo = 460});
    mistBand(c, night, 390, 50, 0.5, 3);
    ridge(c, night, {.foot = 470, .height = 200, .width = 90, .far = 0.25, .seed = 12, .gapFrom = 220, .gapTo = 510});
    c.box(0, 380, c.width, c.height - 380).fill(Paint::down(380, 480, {{0, faded(paint::night, 0)}, {1, paint::night}}));
    c.oval(364, 434, 138, 25).shadow(faded(paint::black, 0.8), 8, 0, 5).fill(rgb(0x141d33));
    c.oval(364, 428, 138, 23).fill(Paint::down(405, 451, {{0, rgb(0x2a3d63)}, {1, rgb(0x4a648f)}})).stroke(paint::gold, 1.6);
    c.oval(364, 428, 112, 17).stroke(faded(paint::brightGold, 0.5), 1);
    c.oval(364, 430, 66, 10).glow(faded(paint::black, 0.5), 6).fill(faded(paint::black, 0.3));

    // The sky fills the whole canvas, so the rounded corners are cut out afterwards.
    c.shade([&](double x, double y, Color under) {
        const double reach = whole.x + whole.radius;
        const double dx = std::max({reach - x, x - (c.width - reach), 0.0});
        const double dy = std::max({reach - y, y - (c.height - reach), 0.0});
        return faded(under, std::clamp(whole.radius - std::hypot(dx, dy), 0.0, 1.0));
    });
    rim(c, whole, 2, material::bronze);
}

void powerPlate(Canvas& c) {
    gildedBand(c, faded(paint::lacquer, 0.92));
    c.text(serif, 30, {84, 25}, "战斗力").glow(kit::outline::brown, 2, 4).relief(material::gold, 1.2, 0.75);
}

// Widened, to fill the 35 points from one digit to the next.
void powerDigit(Canvas& c, char digit) {
    c.moved(c.width / 2, c.height / 2, 0, 1.25, 1, [&] {
        c.text(serif, 44, {0, 0}, {digit}).stroke(kit::outline::brown, 5);
        c.text(serif, 44, {0, 0}, {digit}).relief(material::gold, 2, 0.72);
    });
}

void namePlate(Canvas& c) {
    fadingBand(c, 4, c.height - 8, faded(paint::steel, 0.35));
    fadingBand(c, c.height - 5, 1.5, paint::gold);
    gem(c, {c.width / 2, c.height - 4.5}, 4, material::jade);
}

void drawerHandle(Canvas& c, bool open) {
    kit::button(c, kit::blueFace, kit::up);
    c.text(sans, 22, {c.width / 2, c.height / 2 - 1}, "特殊属性").fill(paint::cream);
    c.moved(c.width - 40, c.height / 2, open ? 180 : 0, 1, 1, [&] {
        c.polygon({{-9, 5}, {0, -6}, {9, 5}}).fill(paint::brightGold);
    });
}

void jadePendant(Canvas& c) {
    c.polygon({{30, 44}, {34, 44}, {39, 61}, {25, 61}});
    kit::carve(c, material::red, 2);
    c.circle(32, 29, 18).circle(32, 29, 6).cut();
    kit::carve(c, material::jade, 4);
    c.box(30, 3, 4, 21, 2);
    kit::carve(c, material::red, 1.5);
}

void visor(Canvas& c) {
    c.path("M 32 6 C 44 6 53 9 54 14 C 56 36 46 54 32 60 C 18 54 8 36 10 14 C 11 9 20 6 32 6 Z");
    kit::carve(c, material::bronze, 5, 0.65);
    c.polygon({{15, 23}, {29, 28}, {27, 33}, {17, 31}}).polygon({{49, 23}, {35, 28}, {37, 33}, {47, 31}}).fill(paint::black);
    for (const double x : {25.0, 30.5, 36.0}) c.box(x, 41, 3, 9, 1.5).fill(paint::black);
    gem(c, {32, 16}, 4, material::red);
}

Picture rowIcon(const std::string& name, std::function<void(Canvas&)> draw) {
    return {"ui_hero", name + "_1", 32, 32, [draw](Canvas& c) { c.moved(0, 0, 0, 0.5, 0.5, [&] { draw(c); }); }, 4};
}

Pictures attributePictures() {
    using namespace kit;
    Pictures all{
        {"ui_hero", "dollstage_1", 728, 626, dollStage, 1},
        {"ui_hero", "powerplate_1", 380, 52, powerPlate},
        {"ui_hero", "nameplate_1", 320, 62, namePlate},
        {"ui_hero", "attrheading_1", 320, 44, [](Canvas& c) { gildedBand(c, faded(paint::slate, 0.9)); }},
        {"ui_hero", "attrrow_1", 304, 40, [](Canvas& c) { c.box(whole(c, 0, 6)).fill(faded(paint::steel, 0.22)); }},
        {"ui_hero", "attrdrawer_1", 320, 453, [](Canvas& c) { c.box(0, 22, c.width, c.height - 22, 6).fill(paint::night); }, 1},
        {"ui_hero", "attrhandle_1", 320, 44, [](Canvas& c) { drawerHandle(c, false); }},
        {"ui_hero", "attrhandle_11", 320, 44, [](Canvas& c) { drawerHandle(c, true); }},
        rowIcon("attrlife", [](Canvas& c) { potion(c, material::red); }),
        rowIcon("attrmagic", [](Canvas& c) { potion(c, material::blue); }),
        rowIcon("attrforce",
                [](Canvas& c) {
                    gem(c, {32, 32}, 21, material::gold);
                }),
        rowIcon("wuligongji", [](Canvas& c) { sword(c, material::silver); }),
        rowIcon("mofagongji", staff),
        rowIcon("daoshugongji", fan),
        rowIcon("attrarmour", armour),
        rowIcon("attrward", shield),
        {"itemicons", "itemicon_2041", 64, 64, shield},
        {"itemicons", "itemicon_2042", 64, 64, jadePendant},
        {"itemicons", "itemicon_2043", 64, 64, visor},
    };
    for (char digit = '0'; digit <= '9'; ++digit)
        all.push_back({"ui_hero", std::string{"fpNum"} + digit + "_1", 35, 44, [digit](Canvas& c) { powerDigit(c, digit); }});
    return all;
}

const Painter paintsAttributePage{attributePictures};

}
