/*
 * Draws the valley's guards as figures, buttons and item icons, and the smaller pictures around
 * them. The table `guardKinds` drives the guards: `valleyPictures` walks it for buttons and icons,
 * `addGuardFigures` for the animation frames. A guard's place in the table decides its numbers in
 * all three, so the table's order is part of the pictures' names.
 */
#include "kit.h"

// Pictures for the valley, an instance where guards strike at wolves, and for some smaller instances.
namespace {

const std::string instancesPack = "ui_instances";

// `stone` is a reference, so the ramp must outlive the table. The emblem is a plain function
// pointer, which lets the same drawing serve as item icon and, enlarged, on the button.
struct GuardKind {
    const Ramp& stone;
    Color light;
    void (*emblem)(Canvas&);
};
// The first entry becomes `guard1_1`, `itemicon_20063` and look 41, the last `guard4_1`,
// `itemicon_20066` and look 44. Inserting or moving an entry renumbers those after it.
const GuardKind guardKinds[] = {{material::violet, paint::violet, kit::thunder},
                                {material::blue, paint::sky, kit::ice},
                                {material::red, paint::flame, kit::fire},
                                {material::jade, paint::leaf, kit::talisman}};

// A figure's feet are in the middle of its picture.
void guardPlinth(Canvas& c) {
    const double x = c.width / 2, y = c.height / 2;
    c.oval(x, y + 4, 38, 20).shadow(paint::black, 4, 0, 2).relief(material::iron, 3, 0.5);
    c.oval(x, y - 4, 34, 17).relief(material::silver, 3, 0.42);
    c.oval(x, y - 5, 22, 10).stroke(paint::gold, 2.5);
}

// `frame` is an index into `pulse` and must be from 0 to 3. The glow rises and falls again, so the
// last frame leads back to the first.
void emptyGuardPost(Canvas& c, int frame) {
    constexpr double pulse[] = {0.6, 1, 1.4, 1};
    guardPlinth(c);
    c.star(c.width / 2, c.height / 2 - 5, 9, 3, 4).glow(paint::amber, 4, pulse[frame]).fill(paint::brightGold);
}

// `hover` moves only the floating stone, not the body. In a picture 250 high the stone's lower tip
// is at y 65, 4 above the collar; negative values lift it further. `flare` strengthens the glow,
// and above 0 it adds a spark: 2.0 gives one of size 44.
void standingGuard(Canvas& c, const GuardKind& kind, double hover, double flare) {
    const double x = c.width / 2, y = c.height / 2, top = y - 82 + hover;
    guardPlinth(c);
    c.polygon({{x - 15, y - 2}, {x - 9, y - 44}, {x + 9, y - 44}, {x + 15, y - 2}});
    kit::carve(c, material::silver, 5, 0.4);
    c.polygon({{x - 20, y - 56}, {x + 20, y - 56}, {x + 10, y - 42}, {x - 10, y - 42}});
    kit::carve(c, material::gold, 3);
    c.polygon({{x, top - 24}, {x + 15, top}, {x, top + 22}, {x - 15, top}})
        .glow(kind.light, 6, 1.2 + flare)
        .relief(kind.stone, 7, 0.62);
    if (flare > 0) spark(c, {x, top}, 22 * flare, paint::white);
}

// The guards never walk or turn, so they have only two motions, seen from the front.
void addGuardFigures(Pictures& all) {
    constexpr int postLook = 40, width = 100, height = 250;
    // Builds the folder and the frame's name. Look 41, "stand" and frame 0 give
    // `monster/mon_41/mon_41_stand_4` and `stand_40001`. The zeros are fixed, so the frame's
    // number has four digits only up to the ninth frame.
    const auto add = [&](int look, const std::string& motion, int frame, std::function<void(Canvas&)> draw) {
        const std::string pack = "mon_" + std::to_string(look), strip = motion + "_4";
        all.push_back(
            {"monster/" + pack + "/" + pack + "_" + strip, strip + "000" + std::to_string(frame + 1), width, height, draw});
    };
    for (int frame = 0; frame < 4; ++frame) add(postLook, "stand", frame, [frame](Canvas& c) { emptyGuardPost(c, frame); });
    for (int look = postLook + 1; const GuardKind& kind : guardKinds) {
        // `kind` may be captured by reference because it is an element of the table at namespace
        // scope, but `hover` is a loop variable and must be copied.
        for (int frame = 0; const double hover : {0, -2, -4, -2})
            add(look, "stand", frame++, [&kind, hover](Canvas& c) { standingGuard(c, kind, hover, 0); });
        for (int frame = 0; const double flare : {0.5, 1.2, 2.0, 1.2, 0.5})
            add(look, "fight_qingkan", frame++, [&kind, flare](Canvas& c) { standingGuard(c, kind, 0, flare); });
        ++look;
    }
}

void guardButton(Canvas& c, const GuardKind& kind) {
    kit::cell(c, kind.stone, 0.5);
    // The emblem of 64 pixels grows to 72, which leaves 6 on each side of the button's 84.
    c.moved(6, 6, 0, 1.125, 1.125, [&] { kind.emblem(c); });
}

void tutorialPointer(Canvas& c, bool pointsUp) {
    const double x = c.width / 2;
    // Flips the arrow's heights for the picture that points up. With a height of 96 the tip moves
    // from 92 to 4. The text's box is drawn last and hides the end of the shaft.
    const auto y = [&](double down) { return pointsUp ? c.height - down : down; };
    c.polygon({{x - 8, y(50)}, {x - 8, y(68)}, {x - 20, y(68)}, {x, y(92)}, {x + 20, y(68)}, {x + 8, y(68)}, {x + 8, y(50)}});
    kit::carve(c, material::gold, 3, 0.62);
    kit::face(c, {3, pointsUp ? 39.0 : 3.0, c.width - 6, 53, 12}, kit::redFace, kit::up);
}

void guildMedal(Canvas& c, const kit::Face& look, void (*emblem)(Canvas&)) {
    kit::face(c, {2, 1, 92, 92, 46}, look, kit::up);
    // Centres an emblem of 64 pixels on the disc, whose middle is at 48, 47.
    c.moved(16, 15, 0, 1, 1, [&] { emblem(c); });
}

void valleyCurrency(Canvas& c, bool isBound) {
    c.moved(0, 0, 0, 0.5, 0.5, [&] { kit::ingot(c); });
    if (isBound) gem(c, {25, 25}, 5, material::blue);
}

Pictures valleyPictures() {
    using namespace kit;
    const std::string& pack = instancesPack;
    const Lettering title{material::gold, outline::brown};
    Pictures all{
        {pack, "pointdown_1", 178, 96, [](Canvas& c) { tutorialPointer(c, false); }},
        {pack, "pointup_1", 178, 96, [](Canvas& c) { tutorialPointer(c, true); }},
        {pack, "rmbicon_1", 32, 32, [](Canvas& c) { valleyCurrency(c, false); }},
        {pack, "rmblockicon_1", 32, 32, [](Canvas& c) { valleyCurrency(c, true); }},
        {pack, "hanghuishouhu_1", 96, 96, [](Canvas& c) { guildMedal(c, blueFace, shield); }},
        {pack, "hanghuimijing_1", 96, 96, [](Canvas& c) { guildMedal(c, redFace, chest); }},
        caption(pack, "hanghuishouhutitle_1", "帮会守护", 160, 40, title),
        caption(pack, "hanghuimijingtitle_1", "帮会秘境", 160, 40, title),
        {"itemicons", "itemicon_39", 64, 64, key, 4},
    };
    inStates(all, pack, "an", 170, 58, [](Canvas& c, State s) { button(c, blueFace, s); });
    inStates(all, pack, "shortblue", 110, 58, [](Canvas& c, State s) { button(c, blueFace, s); });
    inStates(all, pack, "shortred", 110, 58, [](Canvas& c, State s) { button(c, redFace, s); });
    inStates(all, pack, "more", 56, 56, [](Canvas& c, State s) { iconButton(c, plus, 0, false, blueFace, s); });
    inStates(all, pack, "fewer", 56, 56, [](Canvas& c, State s) { iconButton(c, minus, 0, false, blueFace, s); });
    for (int number = 1; const GuardKind& kind : guardKinds) {
        // The guards' items are numbered from 20063, one above this, since `number` starts at 1.
        constexpr int itemBeforeTheGuards = 20062;
        all.push_back({pack, "guard" + std::to_string(number) + "_1", 84, 84, [&kind](Canvas& c) { guardButton(c, kind); }});
        all.push_back({"itemicons", "itemicon_" + std::to_string(itemBeforeTheGuards + number), 64, 64, kind.emblem, 4});
        ++number;
    }
    addGuardFigures(all);
    return all;
}

const Painter paintsValley{valleyPictures};

}
