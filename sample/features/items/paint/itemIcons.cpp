/*
 * Paints the item icons from a table that pairs a number with a Drawing. Drawings are functions
 * that can be wrapped: madeOf fixes the material, smaller shrinks a drawing and sealed adds a mark
 * to it, so many items share a few shapes. The loop at the end turns a table entry into two
 * pictures, one for the cell and one for the ground. The drawings work on a canvas of 64 by 64.
 */
#include "kit.h"

namespace {
void unknownItem(Canvas& c) {
    c.text(serif, 40, {32, 32}, "?").shadow(faded(paint::black, 0.8), 2).relief(material::iron, 2, 0.6);
}

using Drawing = std::function<void(Canvas&)>;

// Turns a shape that needs a material into a Drawing. The ramp is copied, so the result may
// outlive the argument.
Drawing madeOf(void (*maker)(Canvas&, const Ramp&), const Ramp& stuff) {
    return [=](Canvas& c) { maker(c, stuff); };
}

// Scales by 0.78 and then shifts, so the middle (32, 32) lands near (32, 34): still centred
// sideways, but slightly lower.
Drawing smaller(Drawing draw) {
    return [=](Canvas& c) { c.moved(7, 9, 0, 0.78, 0.78, [&] { draw(c); }); };
}

// Adds a small round seal, which distinguishes items of the same shape.
Drawing sealed(Drawing draw, const std::string& sign, const Ramp& wax) {
    return [=](Canvas& c) {
        // First, so that the seal in the lower left corner lies over the item.
        draw(c);
        c.circle(17, 46, 11);
        kit::carve(c, wax, 1.5, 0.36);
        c.text(serif, 15, {17, 46}, sign).fill(paint::cream);
    };
}

// corner decides the shape: 5 gives an almost square plate, while 22, half the width of 44, gives
// fully rounded ends.
Drawing tablet(const std::string& sign, const Ramp& stone, double corner) {
    return [=](Canvas& c) {
        c.box(10, 8, 44, 48, corner);
        kit::carve(c, stone, 4, 0.45);
        c.text(serif, 27, {32, 32}, sign).shadow(paint::black, 1.5, 0, 1).fill(paint::cream);
    };
}

Drawing pill(const Ramp& stuff) {
    return [=](Canvas& c) {
        // The dish is painted before the pill, whose lower edge at y = 48 overlaps it.
        c.oval(32, 49, 24, 8);
        kit::carve(c, material::bronze, 2);
        c.circle(32, 30, 18).glow(pick(stuff, 0.6), 4, 1).relief(stuff, 10, 0.55);
    };
}

Drawing band(const Ramp& metal, const Ramp& stone) {
    return [=](Canvas& c) {
        c.circle(32, 38, 16).drawn(6);
        kit::carve(c, metal, 2);
        // Painted last, because the stone covers the top of the ring, which lies at y = 22.
        c.star(32, 19, 11, 9, 4);
        kit::carve(c, stone, 4, 0.6);
    };
}

void bracelet(Canvas& c) {
    c.oval(32, 32, 24, 15, -25).drawn(8);
    kit::carve(c, material::silver, 3);
    c.circle(38, 45, 6);
    kit::carve(c, material::jade, 3);
}

void ore(Canvas& c) {
    c.polygon({{6, 44}, {14, 22}, {32, 10}, {50, 18}, {58, 42}, {42, 55}, {18, 55}});
    kit::carve(c, material::iron, 7);
    // A light and a dark facet over the finished stone. They reuse corners of its outline and meet
    // at (36, 28), so a changed outline needs the same change here.
    c.polygon({{14, 22}, {32, 10}, {36, 28}, {22, 36}}).fill(faded(paint::snow, 0.25));
    c.polygon({{36, 28}, {58, 42}, {42, 55}}).fill(faded(paint::black, 0.35));
}

void goldBrick(Canvas& c) {
    c.polygon({{5, 50}, {11, 30}, {53, 30}, {59, 50}});
    kit::carve(c, material::gold, 3);
    // The upper face shares the edge from (11, 30) to (53, 30) with the front; move both together
    // or a gap opens.
    c.polygon({{11, 30}, {19, 16}, {45, 16}, {53, 30}});
    kit::carve(c, material::gold, 2, 0.75);
}

void wings(Canvas& c, const Ramp& feathers) {
    const auto one = [&] {
        // Runs backwards so that the longest feather, number 0, is painted last and lies on top.
        // From 0 to 3 the feathers get shorter, 17 to 11, and turn from 48 to -24 degrees.
        for (int i = 3; i >= 0; --i) {
            c.oval(17 + i * 2, 22 + i * 7, 17 - i * 2, 4.5, 48 - i * 24);
            kit::carve(c, feathers, 2, 0.7);
        }
    };
    one();
    // the same feathers again, as the other wing
    c.mirrored(one);
}

Pictures itemIcons() {
    using namespace kit;
    struct Icon {
        int number; // the icon's number in the item table
        Drawing draw;
    };
    // The order doesn't matter, since the names come from the numbers. A number must not occur
    // twice, or two pictures would have the same name.
    std::vector<Icon> table{
        {0, unknownItem},
        {1, [](Canvas& c) { potion(c, material::red); }},
        {2, [](Canvas& c) { potion(c, material::blue); }},
        {3, [](Canvas& c) { sword(c, material::silver); }},
        {4, staff},
        {5, fan},
        {6, armour},
        {7, [](Canvas& c) { robe(c, material::blue); }},
        {8, [](Canvas& c) { robe(c, material::jade); }},
        {9, helmet},
        {10, boots},
        {11, ring},
        {12, necklace},
        {13, shield},
        {14, crystal},
        {15, scroll},
        {16, book},
        {17, coins},
        {18, ingot},
        {19, key},
        {20, chest},
        {101, smaller(madeOf(potion, material::red))},
        {102, madeOf(potion, material::red)},
        {103, smaller(madeOf(potion, material::blue))},
        {104, madeOf(potion, material::blue)},
        {200, ore},
        {301, book},
        {329, sealed(scroll, "路", material::jade)},
        {398, tablet("玉", material::jade, 22)},
        {415, sealed(scroll, "随", material::blue)},
        {416, sealed(scroll, "回", material::red)},
        {417, tablet("回", material::blue, 16)},
        {501, pill(material::blue)},
        {502, pill(material::violet)},
        {1301, sealed(pill(material::jade), "英", material::red)},
        {1302, sealed(madeOf(rebirthPill, material::jade), "英", material::red)},
        {602, tablet("符", material::jade, 5)},
        {617, crystal},
        {630, goldBrick},
        {2001, madeOf(sword, material::silver)},
        {2002, madeOf(robe, material::blue)},
        {2003, madeOf(robe, material::red)},
        {2004, madeOf(sword, material::blue)},
        {2005, band(material::bronze, material::jade)},
        {2007, band(material::gold, material::red)},
        {2008, staff},
        {2009, fan},
        {2010, helmet},
        {2011, necklace},
        {2012, bracelet},
        {2013, boots},
        {2014, armour},
        {2015, madeOf(sword, material::gold)},
        {2020, tablet("乾", material::violet, 10)},
        {20000, sealed(coins, "绑", material::iron)},
        {20001, tablet("验", material::blue, 22)},
        {20003, sealed(ingot, "礼", material::red)},
        {20015, coins},
        {20060, tablet("令", material::wood, 5)},
    };
    constexpr int firstWing = 2030, wingStages = 10;
    const Ramp feathers[] = {material::silver, material::jade, material::blue, material::violet, material::gold};
    // Two stages share a material: 2030 and 2031 are silver, 2038 and 2039 gold. More than ten
    // stages need more entries in feathers, or the index runs past its end.
    for (int stage = 0; stage < wingStages; ++stage) table.push_back({firstWing + stage, madeOf(wings, feathers[stage / 2])});

    Pictures all;
    for (const Icon& icon : table) {
        all.push_back({"itemicons", "itemicon_" + std::to_string(icon.number), 64, 64, icon.draw, 4});
        // Uses the same drawing as the cell icon, so an item looks alike in the bag and on the
        // ground.
        all.push_back(kit::onTheGround(icon.number, icon.draw));
    }
    return all;
}

const Painter paintsItemIcons{itemIcons};
}
