/*
 * Paints the parts of the screens for choosing and creating a character: headings, slots, job and
 * sex buttons, job cards, the name bar and the dice. Small ornaments such as lettering, rule,
 * lozenge and light come first, and medallion and plate combine them into the slots and buttons.
 * The Look passed down chooses metal, glow and brightness, so that the states of a button differ
 * in nothing else. roles lists the pictures, taking those of the jobs from one table.
 */
#include "Picture.h"
#include "ornaments.h"

#include <cmath>
#include <numbers>

// The screens on which a player chooses or creates a character.
namespace {
// The values also serve as the index at the end of most names with several states, such as
// login_job1_21 for the first job when chosen. Changing one renames pictures.
enum Look { plain = 1, hovered = 11, chosen = 21 };

// These measures depend on each other. The plate begins at x = 66 and is 300 wide, which fills the
// slot's 366, and the medallion's centre at 66 is half the slot's height of 132. The separate face
// and name pictures use the same numbers.
constexpr int slotWidth = 366, slotHeight = 132, plateWidth = 300, plateHeight = 112;
constexpr Point medallionAt{66, 66}, plateAt{66, 10};
constexpr double faceRadius = 48;

const Ramp goldLeaf{{0, rgb(0xfffbe6)}, {0.45, rgb(0xffe19a)}, {1, rgb(0xd0963c)}};
const Ramp silverLeaf{{0, rgb(0xf2f6ff)}, {1, rgb(0xa9b9d6)}};

void lettering(Canvas& c, const std::string& words, Point at, double size, const Ramp& leaf = goldLeaf) {
    c.text(serif, size, at, words).shadow(faded(paint::black, 0.9), size / 14, 0, size / 20);
    // The fill comes after the outline and covers its inner half, so the letters keep their full
    // weight. The leaf's gradient spans just the height of the letters, whatever their size.
    c.stroke(faded(paint::black, 0.7), size / 16).fill(Paint::down(at.y - size / 2, at.y + size / 2, leaf));
}

// `peak` is where the line is brightest, from 0 (the left end) to 1.
void rule(Canvas& c, Point from, double length, double peak = 0.5, Color color = paint::gold) {
    c.box(from.x, from.y, length, 1)
        .fill(Paint::line(from, {from.x + length, from.y}, {{0, faded(color, 0)}, {peak, color}, {1, faded(color, 0)}}));
}

void lozenge(Canvas& c, Point at, double r, const Ramp& metal = material::gold) {
    // With four points and an inner radius of r times half the root of 2, the inner corners fall
    // exactly on the edges between the tips. The star thus becomes a square standing on one
    // corner.
    c.star(at.x, at.y, r, r * std::numbers::sqrt2 / 2, 4).shadow(faded(paint::black, 0.7), 1, 0, 1).relief(metal, r / 4, 0.6);
}

void light(Canvas& c, Point at, double radius, Color color) {
    c.circle(at.x, at.y, radius).fill(Paint::around(at, radius, {{0, color}, {1, faded(color, 0)}}));
}

// The signs of the jobs, around the origin within a radius of 40.

void crossedSwords(Canvas& c) {
    // One upright sword is drawn twice, turned 42 degrees to either side; the second lies over the
    // first.
    for (const double turn : {-42.0, 42.0})
        c.moved(0, 0, turn, 1, 1, [&] {
            c.path("M 0 -40 L 5.5 -30 L 4.5 14 L -4.5 14 L -5.5 -30 Z").shadow(faded(paint::black, 0.8), 2, 0, 1);
            c.relief(material::silver, 3, 0.7);
            c.box(-2.4, 16, 4.8, 15, 1).relief(material::wood, 1.5);
            c.path("M -13 10 C -8 14 8 14 13 10 C 12 20 -12 20 -13 10 Z").circle(0, 33, 4.2);
            c.shadow(faded(paint::black, 0.8), 1, 0, 1).relief(material::gold, 1.5, 0.62);
        });
}

void blaze(Canvas& c) {
    const char* tongues = "M 2 -37 C 4 -24 14 -20 15 -8 C 18 -11 20 -15 19 -20 C 32 -4 30 33 0 33 C -28 33 -31 4 -19 -13 "
                          "C -19 -7 -16 -4 -13 -3 C -16 -18 -9 -29 2 -37 Z";
    c.path(tongues).glow(paint::sky, 5, 1).relief(material::blue, 4, 0.7);
    // The inner flame is the same outline at 0.55 of its size, flipped sideways by the negative
    // factor and moved down by 13. It reaches from about y = -7 to 31 and so stays within the
    // outer flame's -37 to 33. The gradient's ends are given in the outline's own coordinates.
    c.moved(0, 13, 0, -0.55, 0.55, [&] { c.path(tongues).fill(Paint::down(-37, 33, {{0, paint::snow}, {1, paint::white}})); });
}

void yinYang(Canvas& c) {
    constexpr double r = 29;
    c.circle(0, 0, r + 3).shadow(faded(paint::black, 0.8), 2, 0, 1).relief(material::gold, 1.5, 0.6);
    // The disc starts cream and its right half is painted dark. A cream circle above and a dark
    // one below, each of half the radius, then bend the straight border into a curve. `inside`
    // keeps the square corners of the dark box from showing.
    c.circle(0, 0, r).fill(paint::cream).inside([&] {
        c.box(0, -r, r, 2 * r).fill(paint::night);
        for (const auto& [y, body, eye] : {std::tuple{-r / 2, paint::cream, paint::night}, {r / 2, paint::night, paint::cream}}) {
            c.circle(0, y, r / 2).fill(body);
            c.circle(0, y, r / 7).fill(eye);
        }
        light(c, {-10, -16}, 26, faded(paint::white, 0.25));
    });
    // The shading of the edge comes last, since the halves would cover it.
    c.circle(0, 0, r).innerGlow(faded(paint::black, 0.5), 3);
}

// One row of the job table. `hue` is a reference, so the ramp it names must live as long as the
// table. `sign` draws around the origin, and the caller moves it into place.
struct Vocation {
    const char *name, *motto;
    std::array<const char*, 2> story;
    std::array<int, 3> ratings; // from 0 to 5
    const Ramp& hue;
    void (*sign)(Canvas&);
};
// These labels go with the ratings by position, so both must keep the same order and length.
constexpr const char* rated[]{"攻击", "生存", "辅助"};
// The order counts: a job's position, starting from 1, becomes part of its pictures' names.
const Vocation jobs[]{
    {"战士", "近战 · 勇猛", {"身披重甲，冲锋在前，", "一剑可当百万师。"}, {4, 5, 1}, material::red, crossedSwords},
    {"法师", "远攻 · 群伤", {"驭雷火，唤冰霜，", "克敌于百步之外。"}, {5, 2, 2}, material::blue, blaze},
    {"道士", "符咒 · 治愈", {"符箓镇邪，妙手回春，", "进可攻，退可守。"}, {3, 3, 5}, material::jade, yinYang},
};

// Slots

void medallion(Canvas& c, Point at, double r, Look look, const Ramp& hue = material::iron) {
    const Ramp& metal = look == chosen ? material::gold : look == hovered ? material::silver : material::bronze;
    // Glow or shadow and then the metal are all applied to this one circle. The disc painted over
    // it later has a radius of r + 0.5 and leaves a metal ring about 5.5 wide.
    c.circle(at.x, at.y, r + 6);
    if (look == chosen) c.glow(paint::amber, 6, 1.3);
    else c.shadow(faded(paint::black, 0.7), 4, 0, 2);
    c.relief(metal, 2.4, 0.56);
    if (look == chosen)
        for (const auto [x, y] : {Point{0, -1}, {-1, 0}, {0, 1}, {1, 0}})
            lozenge(c, {at.x + x * (r + 6), at.y + y * (r + 6)}, 6.5);
    const double lit = look == chosen ? 0.55 : 0.36;
    // The gradient's centre lies a quarter of the radius above the middle, so the disc looks lit
    // from above.
    c.circle(at.x, at.y, r + 0.5).fill(Paint::around({at.x, at.y - r / 4}, r * 1.3, {{0, pick(hue, lit)}, {1, pick(hue, 0.03)}}));
    c.innerGlow(faded(paint::black, 0.7), 4).stroke(faded(paint::black, 0.8), 1);
}

// Adds the outline of a plate, pointed on the right, and returns the canvas so that a coat of
// paint can follow directly. It stays clear of the borders of the 300 by 112 picture, which leaves
// room for glow and shadow.
Canvas& plateShape(Canvas& c) { return c.polygon({{10, 14}, {268, 14}, {288, 56}, {268, 98}, {10, 98}}); }

void plate(Canvas& c, Look look) {
    const bool lit = look == chosen;
    if (lit) plateShape(c).glow(faded(paint::amber, 0.9), 6, 1.2);
    else plateShape(c).shadow(faded(paint::black, 0.45), 4, 0, 2);
    plateShape(c).fill(Paint::down(14, 98, {{0, faded(paint::slate, lit ? 1 : 0.86)}, {1, faded(paint::night, lit ? 1 : 0.9)}}));
    // This glow belongs to the shape just filled, so it has to come before plateShape starts the
    // outline for the frame.
    if (look != plain) c.innerGlow(lit ? faded(paint::amber, 0.4) : faded(paint::sky, 0.3), 8);
    plateShape(c)
        .drawn(lit ? 3 : 2)
        .relief(lit               ? material::gold
                : look == hovered ? material::silver
                                  : material::bronze,
                1, 0.58);
    if (lit) lozenge(c, {287, 56}, 7);
}

void namePlate(Canvas& c, Look look) {
    plate(c, look);
    rule(c, {60, 58}, 210, 0.15, faded(paint::gold, look == chosen ? 0.7 : 0.3));
}

void emptySlot(Canvas& c) {
    // Plate and medallion share one layer, which fades them together to 0.72.
    c.layer(0.72, [&] {
        c.moved(plateAt.x, plateAt.y, 0, 1, 1, [&] { plate(c, plain); });
        medallion(c, medallionAt, faceRadius, plain);
    });
}

void addSign(Canvas& c, Look look) {
    if (look == hovered) light(c, {48, 48}, 46, faded(paint::amber, 0.45));
    c.path("M 28 48 L 68 48 M 48 28 L 48 68").drawn(8).shadow(faded(paint::black, 0.8), 2, 0, 2).relief(material::gold, 2, 0.62);
}

// Jobs and sexes

void jobButton(Canvas& c, const Vocation& job, Look look) {
    c.moved(plateAt.x, plateAt.y, 0, 1, 1, [&] {
        plate(c, look);
        lettering(c, job.name, {110, 56}, 34, look == chosen ? goldLeaf : silverLeaf);
        c.text(sans, 17, {210, 57}, job.motto).fill(look == chosen ? paint::cream : paint::mist);
    });
    // Painted after the plate, whose left end it covers: the plate's outline starts at x = 76,
    // while the medallion reaches to 120.
    medallion(c, medallionAt, faceRadius, look, job.hue);
    // The signs keep within a radius of 40 and so fit the medallion's 48. Only the plain look dims
    // them.
    c.layer(look == plain ? 0.78 : 1, [&] { c.moved(medallionAt.x, medallionAt.y, 0, 1, 1, [&] { job.sign(c); }); });
}

void rating(Canvas& c, double y, const char* what, int value, const Ramp& hue) {
    c.text(sans, 19, {62, y}, what).fill(paint::cream);
    for (int i = 0; i < 5; ++i) {
        // The cells are 33 wide and start 34 apart, so one pixel separates them; the last ends at
        // 269 of the card's 310. A value of 3 fills cells 0, 1 and 2 and leaves the other two
        // dark.
        const double x = 100 + i * 34;
        c.polygon({{x + 4, y - 6}, {x + 33, y - 6}, {x + 29, y + 6}, {x, y + 6}});
        if (i < value) c.fill(Paint::down(y - 6, y + 6, {{0, pick(hue, 0.85)}, {0.5, pick(hue, 0.62)}, {1, pick(hue, 0.42)}}));
        else c.fill(faded(paint::black, 0.55));
        c.stroke(faded(paint::gold, 0.45), 1);
    }
}

void jobTitle(Canvas& c, const Vocation& job) {
    const Area card{8, 8, c.width - 16, c.height - 16, -10};
    const double middle = c.width / 2;
    c.box(card).shadow(faded(paint::black, 0.45), 4, 0, 2);
    // Continues with the box of the line above: the fill covers it, and `inside` then confines the
    // coloured light to the card.
    c.fill(Paint::down(0, c.height, {{0, paint::ink}, {0.45, faded(paint::ink, 0.98)}, {1, faded(paint::night, 0.84)}}))
        .inside([&] {
            light(c, {middle, 84}, 160, faded(pick(job.hue, 0.5), 0.6));
        });
    rim(c, card, 2.4);
    inCorners(c, [&] { fretCorner(c, 22, 22, 22); });

    lettering(c, job.name, {middle, 86}, 76);
    rule(c, {30, 146}, c.width - 60);
    lozenge(c, {middle, 146.5}, 6);
    // Two lines of story land at 178 and 208, and the ratings begin at 256. A third line at 238
    // would come within 18 pixels of them.
    for (std::size_t line = 0; line < job.story.size(); ++line)
        c.text(sans, 20, {middle, 178 + 30.0 * line}, job.story[line]).fill(paint::cream);
    for (std::size_t row = 0; row < job.ratings.size(); ++row) rating(c, 256 + 32.0 * row, rated[row], job.ratings[row], job.hue);
}

void sexButton(Canvas& c, bool woman, Look look) {
    const Ramp blossom{{0, rgb(0x2c0618)}, {0.3, rgb(0x80204e)}, {0.55, rgb(0xe0568f)}};
    const Point at{c.width / 2, c.height / 2};
    // Only a chosen button shows the colour of its sex; otherwise the medallion is iron. Its ring
    // and lozenges reach 49.5 from the centre, which just fits the 56 that a picture of 112
    // offers.
    medallion(c, at, 37, look, look != chosen ? material::iron : woman ? blossom : material::blue);
    lettering(c, woman ? "女" : "男", at, 40, look == chosen ? goldLeaf : silverLeaf);
}

// The name and the heading

void nameBar(Canvas& c) {
    const Area bar{14, 9, c.width - 56, c.height - 18, -8};
    c.box(bar).shadow(faded(paint::black, 0.7), 4, 0, 2);
    ground(c, bar, inkGround);
    rim(c, bar, 2.6);
    lettering(c, "名字", {58, c.height / 2}, 23);
    c.box(98, 18, 224, c.height - 36, 4).fill(faded(paint::black, 0.7)).stroke(faded(paint::gold, 0.35), 1);
}

void dice(Canvas& c, Look look) {
    // Any look other than hovered counts as plain here. Hovering also turns the die from -14 to 24
    // degrees.
    medallion(c, {36, 36}, 25, look == hovered ? hovered : plain, material::red);
    c.moved(36, 36, look == hovered ? 24 : -14, 1, 1, [&] {
        c.box(-15, -15, 30, 30, 7).shadow(faded(paint::black, 0.8), 2, 0, 1).relief(material::paper, 2.4, 0.78);
        // The four corner dots are gathered and then filled at once; with the red one in the
        // middle they make a five.
        for (const auto [x, y] : {Point{-7.5, -7.5}, {7.5, -7.5}, {-7.5, 7.5}, {7.5, 7.5}}) c.circle(x, y, 2.8);
        c.fill(paint::ink);
        c.circle(0, 0, 3.6).fill(paint::cinnabar);
    });
}

void heading(Canvas& c, const char* words) {
    // The places suit four characters: at size 36 they take about 144 pixels, from 10 to 154, and
    // leave the cloud at 196 free. Longer words would run into it.
    lettering(c, words, {82, 30}, 36);
    cloud(c, {196, 34}, 28);
    rule(c, {0, 58}, c.width, 0.2);
}

Pictures roles() {
    Pictures all;
    // Puts together the pack and the full name, so that "sel_face" with index 1 becomes
    // login_sel_face_1.
    const auto add = [&](const std::string& name, int index, int w, int h, std::function<void(Canvas&)> draw) {
        all.push_back({"ui_roles", "login_" + name + "_" + std::to_string(index), w, h, std::move(draw)});
    };
    add("sel_heading", 1, 270, 64, [](Canvas& c) { heading(c, "选择角色"); });
    add("new_heading", 1, 270, 64, [](Canvas& c) { heading(c, "创建角色"); });
    add("sel_face", 1, slotHeight, slotHeight, [](Canvas& c) { medallion(c, medallionAt, faceRadius, plain); });
    add("sel_face2", 1, slotHeight, slotHeight, [](Canvas& c) { medallion(c, medallionAt, faceRadius, chosen); });
    add("sel_name1", 1, plateWidth, plateHeight, [](Canvas& c) { namePlate(c, plain); });
    add("sel_name", 1, plateWidth, plateHeight, [](Canvas& c) { namePlate(c, chosen); });
    add("sel_empty", 1, slotWidth, slotHeight, emptySlot);
    add("namebar", 1, 420, 76, nameBar);
    for (const Look look : {plain, hovered}) {
        add("sel_add", look, 96, 96, [=](Canvas& c) { addSign(c, look); });
        add("dice", look, 72, 72, [=](Canvas& c) { dice(c, look); });
    }
    for (const Vocation& job : jobs) {
        // The number comes from the row's address within the table, so the loop must go by
        // reference; a copy would have an unrelated address. The reference captured below stays
        // valid because the table lives as long as the program.
        const std::string number = std::to_string(&job - jobs + 1);
        add("jobtl" + number, 1, 310, 392, [&job](Canvas& c) { jobTitle(c, job); });
        for (const Look look : {plain, hovered, chosen})
            add("job" + number, look, slotWidth, slotHeight, [&job, look](Canvas& c) { jobButton(c, job, look); });
    }
    // The state of these buttons is part of the name and the index stays 1: the chosen woman is
    // login_sex2_2_1.
    for (const bool woman : {false, true})
        for (const Look look : {plain, chosen})
            add(std::string{woman ? "sex2" : "sex1"} + (look == chosen ? "_2" : "_1"), 1, 112, 112,
                [=](Canvas& c) { sexButton(c, woman, look); });
    return all;
}

const Painter paintsRoles{roles};
}
