/*
 * Paints an item cell and what lies on it: slot names, glows, badges, arrows, a lock and the
 * glyphs of the item count. Small functions build one Picture or a series of them, and itemCell
 * gathers them into one list for the Painter. A Picture holds a function that draws later, so the
 * lambdas keep copies of their values instead of references to loop variables.
 */
#include "kit.h"

#include <cmath>
#include <numbers>

namespace {
constexpr int cellSide = 82, glowSide = 92, glowFrames = 5;

void cellFrame(Canvas& c) { kit::cell(c, material::iron, 0.1); }

void addSlotFrames(Pictures& all) {
    // The number becomes part of the picture's name, so it identifies the slot; the two bracelet
    // slots and the two ring slots share their words.
    const std::pair<int, const char*> slots[] = {{0, "头盔"},  {1, "项链"},  {2, "衣服"},  {3, "武器"},  {4, "手镯"},
                                                 {5, "手镯"},  {6, "戒指"},  {7, "戒指"},  {8, "鞋子"},  {9, "腰带"},
                                                 {58, "勋章"}, {59, "龙魂"}, {60, "血玉"}, {61, "光翼"}, {62, "护盾"},
                                                 {63, "官印"}, {66, "护肩"}, {67, "护膝"}, {68, "吊坠"}, {69, "面甲"}};
    for (const auto& slot : slots)
        all.push_back({"itemicons", "equip_item" + std::to_string(slot.first) + "_1", cellSide, cellSide, [slot](Canvas& c) {
                           cellFrame(c);
                           c.text(serif, 24, {c.width / 2, c.height / 2}, slot.second).fill(faded(paint::mist, 0.6));
                       }});
}

void cellGlow(Canvas& c, Color light, int frame, bool moves) {
    c.box(7, 7, 78, 78, 6).drawn(2.5).glow(light, 3, 1.4).fill(mix(light, paint::white, 0.3));
    // Four sparks sit a quarter turn apart, and a frame moves them by a fifth of that, 18 degrees.
    // After five frames each spark is where the next one started, so the loop has no jump.
    for (int spark = 0; moves && spark < 4; ++spark) {
        const double angle = (spark + double(frame) / glowFrames) * std::numbers::pi / 2;
        // Stretches the circle to the square frame, whose half side is 39: the reach is 39 at 0
        // degrees and about 55 at a corner. At 18 degrees the spark is at x = 85, on the right
        // edge.
        const double reach = 39 / std::max(std::abs(std::cos(angle)), std::abs(std::sin(angle)));
        c.star(46 + reach * std::cos(angle), 46 + reach * std::sin(angle), 6, 1.6, 4).glow(light, 2).fill(paint::white);
    }
}

void addGlows(Pictures& all) {
    using namespace paint;
    constexpr int firstStill = 8;
    const Color lights[] = {amber, violet, azure, flame, leaf, cinnabar, rose, amber, violet, azure, leaf};
    // Effects 1 to 7 get five frames with sparks, and 8 to 11 a single still one. The position in
    // lights is the effect's number, so a new colour in the middle renumbers those after it.
    for (int effect = 1; const Color light : lights) {
        const bool moves = effect < firstStill;
        for (int frame = 0; frame < (moves ? glowFrames : 1); ++frame)
            all.push_back({"itemicons", "itemiconMc" + std::to_string(effect) + "_" + std::to_string(frame + 1), glowSide,
                           glowSide, [=](Canvas& c) { cellGlow(c, light, frame, moves); }});
        ++effect;
    }
}

Picture cellBadge(const std::string& name, int width, int height, const std::string& words, const Ramp& ground) {
    return {"itemicons", name, width, height, [=](Canvas& c) {
                c.box(1, 1, c.width - 2, c.height - 2, 5).stroke(paint::black, 2).relief(ground, 1, 0.36);
                // The text size follows the height: 18 on a badge 24 high, 14 on one 20 high.
                c.text(serif, c.height - 6, {c.width / 2, c.height / 2}, words).fill(paint::white);
            }};
}

Picture cellArrow(const std::string& name, const Ramp& stuff) {
    return {"itemicons", name, 22, 26, [=](Canvas& c) {
                c.path("M 11 2 L 20 13 L 15 13 L 15 23 L 7 23 L 7 13 L 2 13 Z");
                kit::carve(c, stuff, 1.5, 0.68);
            }};
}

// character goes into the picture's name and glyph is what is painted. They differ for 'T', which
// stands for the sign of ten thousand.
Picture countGlyph(char character, const std::string& glyph, int width) {
    return {"itemicons", std::string{"itemNum"} + character + "_1", width, 20, [=](Canvas& c) {
                c.text(serif, 18, {c.width / 2, c.height / 2}, glyph).stroke(paint::black, 3).fill(paint::white);
            }};
}

// Only the lower half is painted, because the job mark covers the upper half.
void heroItemMark(Canvas& c) {
    c.box(2, 27, 20, 20, 5).stroke(paint::black, 2).relief(material::violet, 1, 0.4);
    c.text(serif, 15, {12, 37}, "英").fill(paint::white);
}

void cellLock(Canvas& c) {
    // The shackle comes first, so that the body covers its open ends at y = 9.
    c.arc(11, 9, 4.5, 180, 360).drawn(2.5).shadow(paint::black, 1).relief(material::silver, 1, 0.7);
    c.box(4, 9, 14, 11, 2).shadow(paint::black, 1).relief(material::gold, 1.5);
    c.circle(11, 14.5, 2).fill(paint::bronze);
}

Pictures itemCell() {
    Pictures all{
        {"itemicons", "itemicon_default_1", cellSide, cellSide, cellFrame},
        {"itemicons", "itemlock_1", 22, 22, cellLock, 4},
        {"itemicons", "itemicon_yx_1", 24, 50, heroItemMark},
        {"itemicons", "itemd_1", 10, 10, [](Canvas& c) { c.circle(5, 5, 3.2).stroke(paint::black, 2).fill(paint::amber); }},
        cellBadge("jingzhu_1", 24, 24, "铸", material::gold),
        cellBadge("prof_1", 21, 21, "战", material::red),
        cellBadge("prof_2", 21, 21, "法", material::blue),
        cellBadge("prof_3", 21, 21, "道", material::jade),
        cellBadge("mainFont_1", 39, 20, "主角", material::red),
        cellBadge("heroFont_1", 39, 20, "英雄", material::violet),
        cellArrow("main_mainup_1", material::jade),
        cellArrow("hero_main_up2_1", material::violet),
        countGlyph('T', "万", 20),
    };
    // The braces make a string of one character from digit.
    for (char digit = '0'; digit <= '9'; ++digit) all.push_back(countGlyph(digit, {digit}, 14));
    addSlotFrames(all);
    addGlows(all);
    return all;
}

const Painter paintsItemCell{itemCell};
}
