/*
 * Draws the pictures for the special rings and the runes: stages, power digits, names and buttons,
 * the shining frames of the rings, and the icons and wheel wedges of rune items. The table `looks`
 * drives the ring pictures, and `runeSlots` drives the wheel, the wedges, the slot signs and the
 * item numbers, so a new order in either renames pictures. Rows of local tables are copied into
 * the drawing lambdas, while `runeSlots` lasts as long as the program and may be held by
 * reference. Three `Painter` objects take the three functions that build the lists.
 */
#include "../../character/paint/dollStage.h"

#include <numbers>

namespace {

const kit::Lettering giltLetters{material::gold, kit::outline::brown};

std::string numbered(const std::string& name, int number, int index = 1) {
    return name + std::to_string(number) + '_' + std::to_string(index);
}

void starlitStage(Canvas& c, Point centre) {
    const Area whole = kit::whole(c, 1, 8);
    c.box(whole).fill(Paint::around(centre, 380, {{0, rgb(0x2c4a86)}, {0.5, rgb(0x16264a)}, {1, paint::night}}));
    for (int i = 0; i < 70; ++i) {
        // The square of `i` breaks up the even steps a plain multiple would give, and the
        // remainder keeps the stars 12 from the edges. On a width of 380, star 2 has x = 12 +
        // (150.8 + 182.6) mod 356 = 345.4.
        const double x = 12 + std::fmod(i * i * 37.7 + i * 91.3, c.width - 24);
        const double y = 12 + std::fmod(i * i * 23.1 + i * 57.9, c.height - 24);
        c.circle(x, y, 0.6 + i % 3 * 0.35).fill(faded(paint::snow, 0.2 + i % 4 * 0.1));
    }
    rim(c, whole, 2, material::bronze);
}

void addPowerPictures(Pictures& all, const std::string& pack, const std::string& prefix, const std::string& digitName) {
    all.push_back({pack, prefix + "heading_1", 280, 36, [](Canvas& c) { gildedBand(c, faded(paint::slate, 0.9)); }});
    for (int digit = 0; digit < 10; ++digit) {
        all.push_back({pack, numbered(digitName, digit), 35, 44, [digit](Canvas& c) {
                           c.moved(17.5, 22, 0, 1.25, 1, [&] {
                               c.text(serif, 42, {0, 0}, std::to_string(digit))
                                   .stroke(kit::outline::brown, 5)
                                   .relief(material::gold, 2, 0.72);
                           });
                       }});
    }
}

void lacquerBand(Canvas& c) { gildedBand(c, faded(paint::lacquer, 0.92)); }

// The special rings

struct RingLook {
    const char* name;
    const Ramp &band, &stone;
    int points; // of the star that holds the stone
};

void specialRing(Canvas& c, const RingLook& look) {
    // The hole lies 1 lower than the outer circle, so the band is 6.5 thick at the top, under the
    // setting, and 4.5 at the bottom.
    c.circle(32, 39, 18).circle(32, 40, 12.5).cut();
    kit::carve(c, look.band, 2.2);
    c.star(32, 20, 15, 10, look.points);
    kit::carve(c, look.band, 1.6, 0.6);
    gem(c, {32, 20}, 8, look.stone);
}

// `frame` runs from 0 to 3 and the four form a loop: the light goes 0.55, 0.65, 0.75, 0.65, and
// the star turns by 7.5 degrees a frame, which after four is the 30 degrees between its 12 points.
void shiningRing(Canvas& c, const RingLook& look, int frame) {
    const Color light = pick(look.stone, 0.65);
    const double strength = frame == 2 ? 0.75 : frame == 0 ? 0.55 : 0.65;
    c.circle(140, 140, 136).fill(Paint::around({140, 140}, 136, {{0, faded(light, strength)}, {1, faded(light, 0)}}));
    c.star(140, 140, 132, 84, 12, frame * 7.5).stroke(faded(paint::brightGold, 0.3), 1);
    c.moved(31, 36, 0, 3.4, 3.4, [&] { specialRing(c, look); });
    for (int i = 0; i < 3; ++i) {
        // The sparks stand 120 degrees apart and advance by 30 a frame, so after four frames each
        // has reached the place where the next one started.
        const double angle = (i * 4 + frame) * std::numbers::pi / 6 + 0.4;
        spark(c, {140 + 104 * std::cos(angle), 140 + 104 * std::sin(angle)}, 7 + 2 * i);
    }
}

void activeSeal(Canvas& c) {
    c.moved(85, 35, -6, 1, 1, [&] {
        c.box(-74, -24, 148, 48, 8).fill(faded(paint::jade, 0.25)).stroke(paint::leaf, 2.5);
        c.text(serif, 30, {0, -1}, "已激活").fill(paint::leaf);
    });
}

Pictures specialRingPictures() {
    using namespace material;
    const std::string pack = "ui_tejie";
    Pictures all{
        kit::caption(pack, "ringtitle_1", "特戒", 96, 40, giltLetters),
        kit::caption(pack, "ringopentitle_1", "特戒开启", 160, 40, giltLetters),
        {pack, "ringpower_1", 108, 44,
         [](Canvas& c) {
             c.text(serif, 30, {52, 22}, "战斗力").relief(gold, 1.2, 0.8);
         }},
        {pack, "ringband_1", 360, 54, lacquerBand},
        {pack, "ringstage_1", 380, 594,
         [](Canvas& c) {
             starlitStage(c, {190, 224});
         },
         1},
        {pack, "ringactive_1", 170, 70, activeSeal},
    };
    addPowerPictures(all, pack, "ring", "zl");
    for (const auto& [skill, draw] : {std::pair{7001, &kit::thunder}, {7002, &kit::ward}}) {
        all.push_back({"ui_control", numbered("rectSkill_", skill), 70, 70,
                       [draw = draw](Canvas& c) { c.moved(0, 0, 0, 70 / 64.0, 70 / 64.0, [&] { draw(c); }); }, 4});
    }

    // The place in this table is the ring's number in each name: 传送戒指 is 1, 真言戒指 is 7. New rings
    // belong at the end.
    const RingLook looks[] = {{"传送戒指", silver, blue, 4}, {"神力戒指", gold, red, 5},    {"定身戒指", iron, violet, 6},
                              {"护体戒指", bronze, gold, 8}, {"治愈戒指", silver, jade, 6}, {"复活戒指", gold, violet, 10},
                              {"真言戒指", gold, blue, 12}};
    for (int icon = 1; const RingLook& look : looks) {
        all.push_back({pack, numbered("ring", icon), 80, 80,
                       [look](Canvas& c) {
                           kit::cell(c, look.stone, 0.4);
                           c.moved(8, 8, 0, 1, 1, [&] { specialRing(c, look); });
                       },
                       4});
        all.push_back(kit::caption(pack, numbered("ringname", icon), look.name, 132, 32, giltLetters));
        all.push_back(kit::caption(pack, numbered("bringname", icon), look.name, 240, 56, giltLetters));
        for (int frame = 0; frame < 4; ++frame) {
            all.push_back({"ui_tejie_rings", numbered("gring", icon, frame + 1), 280, 280,
                           [look, frame](Canvas& c) { shiningRing(c, look, frame); }, 1});
        }
        // Only here, after the last name is built; a `continue` above would skip it and give two
        // rings the same number.
        ++icon;
    }
    return all;
}

// The runes

// A slot of the rune wheel, drawn as a wedge. `tip` is the wedge's inner corner, in its own picture.
struct RuneSlot {
    const char* sign;
    double degrees; // clockwise from straight down
    Point tip;
    int width, height;
};
// The order numbers the runes: 乾 is `runeslot1_1` and item 29101 of the first suit, 兑 is
// `runeslot8_1` and 29108. The rows last as long as the program, which the lambdas that hold
// `&slot` rely on.
constexpr RuneSlot runeSlots[] = {{"乾", 0, {52, 0}, 104, 124},      {"坎", 180, {52, 124}, 104, 124},
                                  {"艮", 135, {125, 126}, 125, 126}, {"震", -45, {2, 0}, 126, 124},
                                  {"巽", 45, {125, 4}, 125, 128},    {"离", -90, {1, 52}, 124, 104},
                                  {"坤", 90, {124, 52}, 124, 104},   {"兑", -135, {1, 126}, 128, 126}};

// Starts at `tip` and goes `along` outwards and `beside` to the side.
Point alongSlot(const RuneSlot& slot, Point tip, double along, double beside = 0) {
    // With y growing downwards, 0 degrees goes to (0, along) and 90 to (-along, 0), to the left.
    // For 坤 the tip (124, 52) and 124 along give (0, 52), the picture's left edge.
    const double angle = slot.degrees * std::numbers::pi / 180;
    return {tip.x - along * std::sin(angle) + beside * std::cos(angle),
            tip.y + along * std::cos(angle) + beside * std::sin(angle)};
}

// Only lays the path; the caller fills or strokes it. Half the tip's angle is about 22.8 degrees,
// so the factors 2.6 and 1.5 move all three sides in by about `inset`: with 3 the tip goes out
// 7.8, the far edge lies at 121 and half of it is 47.5.
Canvas& wedge(Canvas& c, const RuneSlot& slot, Point tip, double inset) {
    const double length = 124 - inset, half = 52 - 1.5 * inset;
    return c.polygon(
        {alongSlot(slot, tip, 2.6 * inset), alongSlot(slot, tip, length, half), alongSlot(slot, tip, length, -half)});
}

void runeWedge(Canvas& c, const RuneSlot& slot, const Ramp& stone) {
    wedge(c, slot, slot.tip, 3).relief(stone, 7, 0.45).stroke(paint::gold, 2);
    c.text(serif, 38, alongSlot(slot, slot.tip, 90), slot.sign).shadow(paint::black, 2, 0, 1).fill(paint::cream);
}

void runeWheel(Canvas& c) {
    constexpr Point middle{190, 190};
    c.circle(middle.x, middle.y, 186).fill(faded(paint::night, 0.9)).stroke(paint::gold, 2);
    c.circle(middle.x, middle.y, 179).stroke(faded(paint::gold, 0.4), 1);
    for (const RuneSlot& slot : runeSlots) {
        // The tips start 34 from the middle. The wedges have the same inset as in `runeWedge`, so
        // a rune's picture with its tip laid here matches the empty slot; their corners lie 162
        // out, inside the ring at 179.
        const Point tip = alongSlot(slot, middle, 34);
        wedge(c, slot, tip, 3).fill(rgb(0x16223c)).stroke(paint::steel, 1.5);
        c.text(serif, 34, alongSlot(slot, tip, 90), slot.sign).fill(paint::steel);
    }
}

void runeHub(Canvas& c) {
    c.circle(55, 55, 50).shadow(paint::black, 3).fill(paint::night).stroke(paint::gold, 2.5);
    c.circle(55, 55, 44).stroke(faded(paint::gold, 0.4), 1);
    c.text(serif, 32, {55, 54}, "符文").relief(material::gold, 1.2, 0.75);
}

void runeStone(Canvas& c, const char* sign, const Ramp& stone) {
    // 25.9 is 28 * cos(22.5 degrees), so the star's inner corners fall on the straight lines
    // between its points and it becomes an octagon.
    c.star(32, 32, 28, 25.9, 8, 22.5);
    kit::carve(c, stone, 4, 0.45);
    c.text(serif, 28, {32, 32}, sign).shadow(paint::black, 1.5, 0, 1).fill(paint::cream);
}

void runeEssence(Canvas& c) {
    c.path("M 32 8 C 38 20 49 28 49 39 C 49 49 41 56 32 56 C 23 56 15 49 15 39 C 15 28 26 20 32 8 Z");
    kit::carve(c, material::violet, 8, 0.6);
    spark(c, {38, 34}, 8);
}

// The same drawing serves the icon and the item lying on the ground. Both entries outlive the
// caller, so `draw` must not refer to the caller's locals.
void addItemIcon(Pictures& all, int icon, const std::function<void(Canvas&)>& draw) {
    all.push_back({"itemicons", "itemicon_" + std::to_string(icon), 64, 64, draw, 4});
    all.push_back(kit::onTheGround(icon, draw));
}

// The lambda keeps references, so `slot` must be a row of `runeSlots` and `stone` one of the kit's
// ramps, never a local copy.
void addWedge(Pictures& all, int item, const RuneSlot& slot, const Ramp& stone) {
    all.push_back({"runeItems", "runeitem_" + std::to_string(item), slot.width, slot.height,
                   [&slot, &stone](Canvas& c) { runeWedge(c, slot, stone); }});
}

struct RuneSuit {
    const char *name, *sign;
    const Ramp& stone;
    int firstRune = 0; // 0: the suit isn't open yet
};

void suitCard(Canvas& c, const RuneSuit& suit) {
    const bool isOpen = suit.firstRune != 0;
    kit::row(c, false);
    c.moved(12, 12, 0, 1, 1, [&] { runeStone(c, suit.sign, suit.stone); });
    // An open suit has its name about halfway down the 88 high card; a closed one moves it up for
    // the second line. The .0 is needed, since braces refuse to turn a non-constant `int` into a
    // `double`.
    c.text(serif, 30, {124, isOpen ? 43.0 : 33.0}, suit.name).fill(isOpen ? paint::brightGold : paint::mist);
    if (!isOpen) c.text(sans, 18, {124, 64}, "尚未开放").fill(paint::mist);
}

Pictures runeSuitPictures() {
    const RuneSuit suits[] = {{"青木", "木", material::jade, 29101},
                              {"玄水", "水", material::blue, 29201},
                              {"赤炎", "炎", material::red, 29301},
                              {"白金", "金", material::iron},
                              {"厚土", "土", material::iron}};
    Pictures all;
    for (int number = 0; const RuneSuit& suit : suits) {
        const bool isOpen = suit.firstRune != 0;
        // Closed suits are counted too: 白金 is `grunesuitpic4_1` and keeps the number 4 once its
        // `firstRune` is set.
        all.push_back({"ui_rune", numbered(isOpen ? "runesuitpic" : "grunesuitpic", ++number), 180, 88,
                       [suit](Canvas& c) { suitCard(c, suit); }});
        if (!isOpen) continue;
        all.push_back(
            kit::caption("ui_rune", numbered("runesuitpiczi", number), suit.name + std::string{"符文"}, 180, 40, giltLetters));
        // `firstRune` and the seven ids after it follow the slots, 29101 to 29108 for 青木. `item`
        // moves on in the last call, so icon and wedge share an id.
        for (int item = suit.firstRune; const RuneSlot& slot : runeSlots) {
            addItemIcon(all, item, [&slot, suit](Canvas& c) { runeStone(c, slot.sign, suit.stone); });
            addWedge(all, item++, slot, suit.stone);
        }
    }
    const std::pair<int, const Ramp*> ofSecretRealms[] = {
        {180101, &material::jade}, {180201, &material::blue}, {180301, &material::violet}, {180401, &material::red}};
    for (const auto& set : ofSecretRealms)
        for (int item = set.first; const RuneSlot& slot : runeSlots) addWedge(all, item++, slot, *set.second);
    addWedge(all, 2020, runeSlots[0], material::violet);
    addItemIcon(all, 20005, runeEssence);
    addItemIcon(all, 29001, [](Canvas& c) { kit::potion(c, material::violet); });
    addItemIcon(all, 29002, kit::chest);
    return all;
}

Pictures runeDialogPictures() {
    using namespace kit;
    const std::string pack = "ui_rune";
    const auto frame = [](Canvas& c) { cell(c, material::iron, 0.15); };
    // Makes a drawing function: a turn of 180 points the arrow left, 0 right. `look` is kept by
    // reference, so pass one of the kit's faces, not a temporary.
    const auto arrowButton = [](double turn, const Face& look) {
        return [turn, &look](Canvas& c) { iconButton(c, arrow, turn, true, look, up); };
    };
    Pictures all{
        caption(pack, "runetitle_1", "符文", 96, 40, giltLetters),
        caption(pack, "runeexchangetitle_1", "符文兑换", 160, 40, giltLetters),
        caption(pack, "runepower_1", "战斗力", 104, 36, giltLetters),
        {pack, "runeband_1", 400, 54, lacquerBand},
        {pack, "runestage_1", 638, 626,
         [](Canvas& c) {
             starlitStage(c, {230, 252});
         },
         1},
        {pack, "runesuitstage_1", 410, 514,
         [](Canvas& c) {
             starlitStage(c, {205, 262});
         },
         1},
        {pack, "runewheel_1", 380, 380, runeWheel},
        {pack, "runehub_1", 110, 110, runeHub},
        {pack, "runeframe_1", 82, 82, frame},
        {pack, "runelocked_1", 80, 80,
         [frame](Canvas& c) {
             frame(c);
             c.text(sans, 18, {40, 40}, "未习得").fill(faded(paint::mist, 0.7));
         }},
        {pack, "runeessence_1", 41, 41, [](Canvas& c) { c.moved(4.5, 4.5, 0, 0.5, 0.5, [&] { runeEssence(c); }); }, 4},
        {pack, "yuanbaobang_1", 32, 32, [](Canvas& c) { c.moved(0, 0, 0, 0.5, 0.5, [&] { ingot(c); }); }, 4},
        {pack, "shop_pic_texk_1", 32, 32,
         [](Canvas& c) {
             c.moved(0, 0, 0, 0.5, 0.5, [&] { ingot(c); });
             c.text(sans, 15, {23, 23}, "绑").stroke(outline::night, 3).fill(paint::sky);
         },
         4},
        {pack, "rune_left_1", 56, 56, arrowButton(180, blueFace)},
        {pack, "rune_right_1", 56, 56, arrowButton(0, blueFace)},
        {pack, "rune_right2_1", 56, 56, arrowButton(0, greyFace)},
    };
    addPowerPictures(all, pack, "rune", "fpNum");
    for (int number = 1; const RuneSlot& slot : runeSlots) {
        all.push_back({pack, numbered("runeslot", number++), 82, 82, [frame, &slot](Canvas& c) {
                           frame(c);
                           c.text(serif, 32, {41, 41}, slot.sign).fill(paint::steel);
                       }});
    }
    for (const int pieces : {3, 5, 8}) {
        all.push_back({pack, numbered("runepieces", pieces), 44, 44, [pieces](Canvas& c) {
                           // Again an octagon, as 20 * cos(22.5 degrees) is about 18.5.
                           c.star(22, 22, 20, 18.5, 8, 22.5).fill(paint::lacquer).stroke(paint::gold, 1.5);
                           c.text(serif, 26, {22, 22}, std::to_string(pieces)).fill(paint::brightGold);
                       }});
    }
    inStates(all, pack, "runetab", 100, 70, [](Canvas& c, State s) { tab(c, s, true); });
    inStates(all, pack, "runeblue", 152, 56, [](Canvas& c, State s) { button(c, blueFace, s); });
    inStates(all, pack, "runegroup", 288, 64, [](Canvas& c, State s) { button(c, blueFace, s); });
    inStates(all, pack, "runehelp", 56, 56, [](Canvas& c, State s) {
        iconButton(
            c,
            [](Canvas& sign) {
                sign.text(serif, 26, {0, 0}, "?");
            },
            0, true, blueFace, s);
    });
    return all;
}

// Stands last, since objects of one file are constructed in order and two of these functions read
// `giltLetters`, as `runeSuitPictures` does for its captions.
const Painter paintsSpecialRings{specialRingPictures}, paintsRuneSuits{runeSuitPictures}, paintsRuneDialog{runeDialogPictures};

}
