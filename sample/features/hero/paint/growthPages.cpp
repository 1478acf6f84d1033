/*
 * Draws the pictures for the meridian and talent pages from shapes, gradients and text.
 * growthPagePictures collects entries from two functions, adds the frames of two flashes and is
 * handed to the global Painter at the end. An entry holds a pack, a name, a size and a drawing
 * function. These functions outlive the loops and local names that create them, so those in the
 * list capture what they need by value. Lambdas passed to nightGround or moved are used within the
 * call and may capture by reference.
 */
#include "../../character/paint/dollStage.h"

#include <cmath>
#include <numbers>

namespace {

const kit::Lettering growthGilding{material::gold, kit::outline::brown};

// The light fades to the same colour with no opacity at the radius, so the disc shows no edge.
void haze(Canvas& c, Point centre, double radius, Color light) {
    c.circle(centre.x, centre.y, radius).fill(Paint::around(centre, radius, {{0, light}, {1, faded(light, 0)}}));
}

// Draws the sky, the stars, the given content and the rim in this order, so the content covers the
// stars and the rim lies over both.
void nightGround(Canvas& c, Color middle, const std::function<void()>& content) {
    const Area whole = kit::whole(c, 1, 8);
    c.box(whole).fill(Paint::down(0, c.height, {{0, rgb(0x0a1228)}, {0.45, middle}, {1, paint::night}}));
    c.box(whole).inside([&] {
        // Gives a fraction for star i. Multiples of the step, cut to their part after the point,
        // spread evenly, and the noise breaks the pattern. For i = 2 and step 0.7549 it is 0.5098
        // before the noise.
        const auto scatter = [](int i, double step) { return std::fmod(i * step + noise(i * 3.7, step), 1.0); };
        // The radius cycles through 3 values and the opacity through 4, so all 12 pairs occur.
        // Stars keep to the upper 420 units even if the picture is higher.
        for (int i = 0; i < 70; ++i)
            c.circle(scatter(i, 0.7549) * c.width, scatter(i, 0.5698) * 420, 0.6 + i % 3 * 0.3)
                .fill(faded(paint::snow, 0.2 + i % 4 * 0.1));
        content();
    });
    rim(c, whole, 2, material::bronze);
}

void flash(Canvas& c, int frame, Color colour) {
    // Half a sine wave: frames 1 to 4 give about 0.59, 0.95, 0.95 and 0.59. Frames 0 and 5 would
    // be invisible, so they are not made.
    const Color light = faded(colour, std::sin(frame * std::numbers::pi / 5));
    c.box(kit::whole(c, 8, 6)).drawn(2).glow(light, 4).fill(light);
}

// Meridians

// The layout yingxiong.Xml places the lights of the ten acupoints on this arc.
void pulseStage(Canvas& c) {
    constexpr Point centre{232, 264};
    // Angles are in degrees and y points down. The arc starts at the lower left, passes over the
    // top and ends at 390, the lower right, which leaves the bottom open.
    constexpr double radius = 136, firstAngle = 150, sweep = 240;
    nightGround(c, rgb(0x2a2258), [&] {
        haze(c, centre, 210, faded(paint::violet, 0.45));
        c.box(0, 10, c.width, 48).fill(faded(paint::lacquer, 0.75));
        for (const double y : {10, 57}) c.box(0, y, c.width, 1).fill(paint::gold);
    });
    c.arc(centre.x, centre.y, radius, firstAngle, firstAngle + sweep).stroke(faded(paint::gold, 0.6), 2);
    // Ten discs leave nine gaps, hence the division by 9 and steps of about 26.7 degrees. The
    // first disc lies near (114, 332). The discs come after the arc so that their dark fill hides
    // the line beneath them.
    for (int i = 0; i < 10; ++i) {
        const double angle = (firstAngle + sweep * i / 9) * std::numbers::pi / 180;
        c.circle(centre.x + radius * std::cos(angle), centre.y + radius * std::sin(angle), 13)
            .fill(paint::night)
            .stroke(paint::deepGold, 2.5);
    }
    // The figure is drawn around its own origin, 30 below the centre of the arc. Its outline from
    // -116 to 108 thus covers y 178 to 402 of the stage, and it mirrors itself about x = 0.
    c.moved(centre.x, centre.y + 30, 0, 1, 1, [&] {
        const Color aura = rgb(0xd5b2ff);
        c.path("M 0 -116 C 30 -116 30 -70 12 -56 L 13 -46 C 40 -40 52 -30 56 -6 C 58 20 64 44 84 66 C 116 76 112 106 80 108 "
               "L -80 108 C -112 106 -116 76 -84 66 C -64 44 -58 20 -56 -6 C -52 -30 -40 -40 -13 -46 L -12 -56 "
               "C -30 -70 -30 -116 0 -116 Z")
            .glow(faded(aura, 0.8), 8)
            .fill(Paint::down(-116, 108, {{0, rgb(0x241c4c)}, {1, rgb(0x0c0a20)}}))
            .innerGlow(faded(aura, 0.6), 4);
        c.path("M 0 -88 L 0 50 M 0 -22 C 30 -28 46 0 52 34 L 80 78 M 0 -22 C -30 -28 -46 0 -52 34 L -80 78 "
               "M 0 50 C 20 80 40 92 72 94 M 0 50 C -20 80 -40 92 -72 94")
            .stroke(faded(paint::amber, 0.6), 1.5);
        // The small sparks sit on the central line, which runs from -88 to 50. The large one marks
        // its lower end, where two more lines branch off.
        for (const double y : {-88, -22, 14}) spark(c, {0, y}, 8, paint::brightGold);
        haze(c, {0, 50}, 36, faded(paint::amber, 0.9));
        spark(c, {0, 50}, 16);
    });
}

// The gem has the radius 13 of the empty discs in pulseStage, so it covers one when both centres
// meet. The haze reaches the edge of the 56 wide picture.
void acupoint(Canvas& c) {
    haze(c, {28, 28}, 28, paint::amber);
    gem(c, {28, 28}, 13, material::gold);
    spark(c, {28, 28}, 15);
}

void skillSwitch(Canvas& c, bool isOn) {
    c.box(2, 12, 66, 32, 16).fill(isOn ? paint::jade : paint::ink).stroke(isOn ? paint::gold : paint::steel, 1.5);
    // The knob sits at the centre of a rounded end: 2 + 16 = 18 on the left, 2 + 66 - 16 = 52 on
    // the right. The label takes the side that the knob leaves free.
    c.circle(isOn ? 52 : 18, 28, 12).fill(isOn ? paint::cream : paint::mist);
    c.text(sans, 18, {isOn ? 23. : 47., 27}, isOn ? "开" : "关").fill(isOn ? paint::white : paint::mist);
}

void skillLock(Canvas& c) {
    c.box(kit::whole(c, 0, 6)).fill(paint::night);
    c.path("M 12 17 L 12 13 C 12 6 22 6 22 13 L 22 17").stroke(paint::gold, 2);
    // The body begins at y 16 and is drawn last, so it covers the ends of the shackle at y 17.
    c.box(9, 16, 16, 12, 2).fill(paint::gold);
}

void addMeridianPictures(Pictures& all) {
    using namespace kit;
    const std::string pack = "ui_yingxiong";
    // Functions such as acupoint use fixed coordinates, so a new size here needs a matching change
    // in the drawing.
    const Pictures single{
        {pack, "pulsestage_1", 409, 615, pulseStage},
        {pack, "pulseheading_1", 280, 44, [](Canvas& c) { gildedBand(c, faded(paint::slate, 0.9)); }},
        {pack, "pulserow_1", 270, 48, [](Canvas& c) { c.box(whole(c, 0, 6)).fill(faded(paint::steel, 0.22)); }},
        {pack, "acupoint_1", 56, 56, acupoint},
        {pack, "pulsescroll_1", 64, 150,
         [](Canvas& c) { c.box(whole(c, 2, 8)).fill(Paint::down(0, 150, lacquerGround)).stroke(paint::gold, 1.5); }},
        // Transparent at the top, because the closed drawer still shows its upper edge.
        {pack, "pulsedrawer_1", 353, 554,
         [](Canvas& c) { c.box(1, 4, 351, 549, 8).fill(paint::night).stroke(paint::deepGold, 2); }, 1},
        {pack, "pulseprice_1", 32, 32, [](Canvas& c) { c.moved(0, 0, 0, 0.5, 0.5, [&] { ingot(c); }); }, 4},
        {pack, "heroskillsocket_1", 80, 80, [](Canvas& c) { c.box(whole(c, 2, 10)).fill(paint::ink).stroke(paint::steel, 1.5); }},
        {pack, "skillswitch_1", 70, 56, [](Canvas& c) { skillSwitch(c, false); }},
        {pack, "skillswitch_11", 70, 56, [](Canvas& c) { skillSwitch(c, true); }},
        {pack, "skilllock_1", 164, 36, skillLock},
        {"itemicons", "itemicon_20054", 64, 64, [](Canvas& c) { potion(c, material::jade); }, 4},
        {"itemicons", "itemicon_20055", 64, 64, [](Canvas& c) { potion(c, material::violet); }, 4},
    };
    all.insert(all.end(), single.begin(), single.end());

    // The sign is copied into the drawing function, because the string passed in may be a
    // temporary.
    const auto addSign = [&](const std::string& name, const std::string& sign) {
        all.push_back({pack, name + "_1", 44, 44, [sign](Canvas& c) {
                           c.text(serif, 34, {22, 22}, sign).stroke(paint::brightGold, 1).fill(paint::brightGold);
                       }});
    };
    // The first use raises n and the second reads it, so their order matters: "三" becomes zhNum3_1
    // and talent_num3_1.
    for (int n = 0; const char* numeral : {"一", "二", "三", "四", "五", "六", "七", "八", "九", "十"}) {
        addSign("zhNum" + std::to_string(++n), numeral);
        all.push_back(caption("yx_tianfu", "talent_num" + std::to_string(n) + "_1", std::string{"第"} + numeral + "重", 140, 52,
                              growthGilding));
    }
    addSign("zhhundred", "百");
    // Without a number the name is zhNum_1, distinct from zhNum1_1 for the numeral one.
    addSign("zhNum", "阶");

    // These names already carry their ending. The copied title is a pointer to a literal, which
    // lasts as long as the program.
    for (const auto& [name, title] : {std::pair{"pwlgj_1", "物理攻击"}, {"pmfgj_1", "魔法攻击"}, {"pdsgj_1", "道术攻击"}})
        all.push_back({pack, name, 88, 34, [words = title](Canvas& c) {
                           c.text(sans, 20, {42, 17}, words, CAIRO_FONT_WEIGHT_NORMAL).fill(rgb(0x9FB3D4));
                       }});
    for (const char sign : std::string_view{"0123456789+-"})
        all.push_back({pack, std::string{"lvse_"} + sign + "_1", 35, 44, [sign](Canvas& c) {
                           c.text(serif, 44, {17, 22}, {sign}).stroke(rgb(0x66ff00), 1).fill(rgb(0x66ff00));
                       }});
}

// Talents

// A circle if `corners` is 0, else a polygon. `margin` is the distance to the edge of the picture.
Canvas& nodeOutline(Canvas& c, int corners, double margin) {
    const double x = c.width / 2, y = c.height / 2;
    // Uses the width alone, so a picture with a round outline must be square.
    if (corners == 0) return c.circle(x, y, x - margin);
    // The corners of a hexagon lie at multiples of 60 degrees and reach only sin 60 of the radius
    // in height. Dividing by it brings the flat edges to the margin: a height of 102 with margin 6
    // gives 51.96, and 51.96 times 0.866 is 45. An octagon has corners at 90 degrees and needs no
    // correction.
    const double reach = corners == 6 ? (y - margin) / std::sin(std::numbers::pi / 3) : y - margin;
    std::string path;
    for (int i = 0; i < corners; ++i) {
        const double angle = 2 * std::numbers::pi * i / corners;
        path += (i == 0 ? "M " : "L ") + std::to_string(x + (x - margin) * std::cos(angle)) + ' ' +
                std::to_string(y + reach * std::sin(angle)) + ' ';
    }
    return c.path((path + "Z").c_str());
}

void talentStone(Canvas& c, const Ramp& stone, bool isLit) {
    if (isLit) haze(c, {32, 32}, 32, pick(stone, 0.7));
    // An unlit stone is smaller and made of iron. The tint laid over it below keeps a trace of its
    // own colour, so the three kinds can still be told apart.
    gem(c, {32, 32}, isLit ? 20 : 17, isLit ? stone : material::iron);
    if (isLit) spark(c, {32, 32}, 16);
    else c.circle(32, 32, 17).fill(faded(pick(stone, 0.3), 0.45));
}

void talentLink(Canvas& c, const char* path, bool isLit) {
    // The wide faint stroke must come first to lie as a glow around the narrow line.
    if (isLit) c.path(path).stroke(faded(paint::amber, 0.35), 10);
    c.path(path).stroke(isLit ? paint::brightGold : paint::steel, 4);
}

void gradeArrow(Canvas& c, bool toTheLeft, bool isUsable) {
    // The arrow points right by itself and is turned by 180 degrees for the left.
    kit::iconButton(c, kit::arrow, toTheLeft ? 180 : 0, true, isUsable ? kit::blueFace : kit::greyFace,
                    isUsable ? kit::up : kit::disabled);
}

void addTalentPictures(Pictures& all) {
    const auto add = [&](const std::string& name, int width, int height, std::function<void(Canvas&)> draw) {
        // Names that end in _scale9 stay as they are, and others get _1: "talentup" becomes
        // "talentup_1".
        all.push_back({"yx_tianfu", name.ends_with("_scale9") ? name : name + "_1", width, height, std::move(draw)});
    };
    // Added directly, because the helper above does not pass on the last value of an entry.
    all.push_back({"yx_tianfu", "talentstage_1", 1068, 452,
                   [](Canvas& c) { nightGround(c, rgb(0x172c52), [&] {
                                       haze(c, {700, 226}, 420, faded(paint::azure, 0.22));
                                   }); },
                   1});
    add("talentshade_scale9", 8, 8, [](Canvas& c) { c.box(0, 0, 8, 8).fill(faded(paint::black, 0.6)); });
    add("talentbox_scale9", 48, 48, [](Canvas& c) { c.box(kit::whole(c, 1, 8)).fill(paint::night).stroke(paint::gold, 1.5); });

    const struct {
        std::string name;
        int corners, width, height, ringWidth, ringHeight;
    } shapes[] = {{"small", 0, 66, 66, 86, 86},
                  {"large", 0, 90, 90, 110, 110},
                  {"wide", 6, 78, 70, 98, 90},
                  {"tip", 6, 118, 102, 126, 114},
                  {"fork", 8, 96, 98, 110, 110}};
    // The rings are numbered by the order of the shapes, from gtalent_circle1 for "small" to
    // gtalent_circle5 for "fork". Moving a shape in the table would exchange these pictures.
    for (int ring = 0; const auto& shape : shapes) {
        // Copies the number of corners, since the table of shapes is gone once this function
        // returns.
        add("talentsocket_" + shape.name, shape.width, shape.height, [corners = shape.corners](Canvas& c) {
            nodeOutline(c, corners, 6).fill(Paint::down(0, c.height, inkGround));
            nodeOutline(c, corners, 6).drawn(5).relief(material::bronze, 2, 0.65);
        });
        add("gtalent_circle" + std::to_string(++ring), shape.ringWidth, shape.ringHeight, [corners = shape.corners](Canvas& c) {
            nodeOutline(c, corners, 7).drawn(3).glow(paint::amber, 3).fill(paint::cream);
        });
    }
    for (const bool isOn : {true, false}) {
        const std::string gray = isOn ? "" : "gray";
        for (int n = 0; const Ramp& stone : {material::blue, material::red, material::jade})
            add("talent" + gray + std::to_string(++n), 64, 64, [=](Canvas& c) { talentStone(c, stone, isOn); });
        // The line runs past both edges of the 100 wide picture, so its ends are cut straight and
        // neighbouring pieces join without a gap.
        add(isOn ? "talentlink" : "talentlinkgray_scale9", 100, 12, [=](Canvas& c) { talentLink(c, "M -9 6 L 109 6", isOn); });
        add("talentup" + gray, 119, 154, [=](Canvas& c) { talentLink(c, "M 6 148 C 6 40 30 6 119 6", isOn); });
        // The mirror image of the path above: each y is 154 minus its counterpart, as in 148 and 6
        // or 40 and 114.
        add("talentdown" + gray, 119, 154, [=](Canvas& c) { talentLink(c, "M 6 6 C 6 114 30 148 119 148", isOn); });
        add(isOn ? "talent_left" : "talent_left2", 64, 64, [=](Canvas& c) { gradeArrow(c, true, isOn); });
        add(isOn ? "talent_right" : "talent_right2", 64, 64, [=](Canvas& c) { gradeArrow(c, false, isOn); });
    }
}

Pictures growthPagePictures() {
    Pictures all;
    addMeridianPictures(all);
    addTalentPictures(all);
    for (int frame = 1; frame <= 4; ++frame) {
        const std::string index = std::to_string(frame);
        all.push_back({"ui_yingxiong", "goldglow_" + index, 240, 56, [=](Canvas& c) { flash(c, frame, paint::flame); }, 1});
        all.push_back({"yx_tianfu", "savedglow_" + index, 190, 78, [=](Canvas& c) { flash(c, frame, paint::amber); }, 1});
    }
    return all;
}

const Painter paintsGrowthPages{growthPagePictures};

}
