/*
 * Paints the pictures of the attribute page: the stage, plates, drawer parts, small row icons,
 * three item icons and the large power digits. Each entry pairs a name and size with a drawing
 * function, and the few larger motifs have functions of their own. The finished list is produced
 * by one function, which is handed to a Painter object instead of being called here.
 */
#include "dollStage.h"

namespace {

void powerPlate(Canvas& c) {
    gildedBand(c, faded(paint::lacquer, 0.92));
    c.text(serif, 30, {84, 25}, "战斗力").glow(kit::outline::brown, 2, 4).relief(material::gold, 1.2, 0.75);
}

// Widened, because the client draws the digits up to 35 points apart.
void powerDigit(Canvas& c, char digit) {
    // With the origin in the middle and the text at (0, 0), the stretch widens the digit equally
    // to both sides; its height stays as it is.
    c.moved(c.width / 2, c.height / 2, 0, 1.25, 1, [&] {
        // The braces turn the single char into a string of one character.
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
    // The arrow is drawn pointing up, so the half turn makes it point down when the drawer is
    // open.
    c.moved(c.width - 40, c.height / 2, open ? 180 : 0, 1, 1, [&] {
        c.polygon({{-9, 5}, {0, -6}, {9, 5}}).fill(paint::brightGold);
    });
}

void jadePendant(Canvas& c) {
    // The tassel comes first because the ring, which reaches down to y = 47, has to cover its top
    // at 44.
    c.polygon({{30, 44}, {34, 44}, {39, 61}, {25, 61}});
    kit::carve(c, material::red, 2);
    c.circle(32, 29, 18).circle(32, 29, 6).cut();
    kit::carve(c, material::jade, 4);
    // The cord runs from y = 3 to 24. The hole begins at 23, so the cord crosses the ring and ends
    // just inside the hole.
    c.box(30, 3, 4, 21, 2);
    kit::carve(c, material::red, 1.5);
}

void visor(Canvas& c) {
    c.path("M 32 6 C 44 6 53 9 54 14 C 56 36 46 54 32 60 C 18 54 8 36 10 14 C 11 9 20 6 32 6 Z");
    kit::carve(c, material::bronze, 5, 0.65);
    // Both eyes are mirrored about x = 32, the middle of the 64 point grid: 15 pairs with 49 and
    // 29 with 35.
    c.polygon({{15, 23}, {29, 28}, {27, 33}, {17, 31}}).polygon({{49, 23}, {35, 28}, {37, 33}, {47, 31}}).fill(paint::black);
    for (const double x : {25.0, 30.5, 36.0}) c.box(x, 41, 3, 9, 1.5).fill(paint::black);
    gem(c, {32, 16}, 4, material::red);
}

// Takes a drawing made for 64 by 64 points and halves it, so one function such as shield serves
// both a row icon and an item icon. `draw` is copied because the Picture outlives this call.
Picture rowIcon(const std::string& name, std::function<void(Canvas&)> draw) {
    return {"ui_hero", name + "_1", 32, 32, [draw](Canvas& c) { c.moved(0, 0, 0, 0.5, 0.5, [&] { draw(c); }); }, 4};
}

Pictures attributePictures() {
    using namespace kit;
    Pictures all{
        {"ui_hero", "dollstage_1", 728, 626, [](Canvas& c) { dollStage(c, 436); }, 1},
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
                    // The gold setting reaches 21 * 1.28 = 26.9 from the centre, which stays
                    // within the 32 available.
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
    // Names run from fpNum0_1 to fpNum9_1. The prefix must be a std::string, since adding a char
    // to a literal would move a pointer. Each function keeps its own copy of the digit.
    for (char digit = '0'; digit <= '9'; ++digit)
        all.push_back({"ui_hero", std::string{"fpNum"} + digit + "_1", 35, 44, [digit](Canvas& c) { powerDigit(c, digit); }});
    return all;
}

// Constructed during static initialisation, so no code here has to call it.
const Painter paintsAttributePage{attributePictures};

}
