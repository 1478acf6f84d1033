/*
 * Draws the skill icons and the frames around them. Each sign is a function that paints a square
 * of 64 by 64 units, starting with a field and ending with an edge. The list in skillIcons pairs
 * skill ids with signs, some from here and some from the kit, and wraps each sign as a square
 * icon, a round one and a medallion. The pictures hold functions that paint later, so these keep
 * copies of what they need.
 */
#include "kit.h"

namespace {
namespace skillSigns {
using namespace kit;

void plainBlow(Canvas& c) {
    field(c, rgb(0x0b111d), rgb(0x4a6088));
    // Shrinking to 0.86 leaves about 9 of 64 units free, and the shift of 4.5 divides them between
    // both sides.
    c.moved(4.5, 4.5, 0, 0.86, 0.86, [&] { sword(c, material::silver); });
    edge(c);
}

void pierce(Canvas& c) {
    field(c, rgb(0x061426), rgb(0x2f6fa8));
    c.moved(32, 32, 45, 1, 1, [&] {
        c.polygon({{0, -36}, {11, 4}, {0, -4}, {-11, 4}}).glow(faded(paint::sky, 0.9), 4, 1.6);
        c.fill(Paint::down(-36, 4, {{0, paint::white}, {1, faded(paint::sky, 0.3)}}));
        // The rings get wider down the lance: the half width is 9 at -20 and 11.75 at -9.
        for (const double y : {-20.0, -9.0}) c.oval(0, y, 14 + y * 0.25, 3.4).stroke(faded(paint::snow, 0.85), 1.3);
    });
    c.moved(4, 14, 0, 0.72, 0.72, [&] { sword(c, material::silver); });
    edge(c);
}

void charge(Canvas& c) {
    field(c, rgb(0x1d1004), rgb(0x9a5a1c));
    // Each streak is a thin triangle with its point at the left, so it seems to trail behind the
    // shield.
    for (const double y : {19.0, 28.0, 37.0, 46.0})
        c.polygon({{6, y}, {32, y - 2.2}, {32, y + 2.2}}).fill(faded(paint::brightGold, 0.9));
    c.moved(19, 6, 8, 0.72, 0.72, [&] { shield(c); });
    edge(c);
}

void fieryBlow(Canvas& c) {
    field(c, rgb(0x2c0804), rgb(0xb8400c));
    // The larger, darker flame comes first, so that the smaller one shows as its bright core.
    flame(c, 1, rgb(0xf0481a));
    flame(c, 0.76, rgb(0xffb03e));
    // The inner shift moves the sign's middle (32, 32) to the origin, so the sword turns and
    // shrinks around its own middle and not around the corner.
    c.moved(32, 32, -45, 0.72, 0.72, [&] { c.moved(-32, -32, 0, 1, 1, [&] { sword(c, material::silver); }); });
    edge(c);
}

void honing(Canvas& c) {
    field(c, rgb(0x14100a), rgb(0x6f6248));
    c.moved(6.5, 6.5, 0, 0.8, 0.8, [&] {
        sword(c, material::gold);
        // A scale of -1 with a shift of 64 turns x into 64 - x, which mirrors the same sword.
        c.moved(64, 0, 0, -1, 1, [&] { sword(c, material::silver); });
    });
    spark(c, {32, 28}, 12);
    edge(c);
}

void twinBlow(Canvas& c) {
    field(c, rgb(0x24040c), rgb(0xa01c3c));
    // Drawn twice, the second time mirrored, so both cuts have the same shape and cross in the
    // middle.
    const auto cut = [&] {
        c.path("M 9 9 C 30 18 46 34 55 55 C 40 42 24 26 9 9 Z").glow(faded(paint::amber, 0.9), 4, 1.6);
        c.fill(Paint::line({9, 9}, {55, 55}, {{0, paint::amber}, {0.5, paint::white}, {1, paint::amber}}));
    };
    cut();
    c.moved(64, 0, 0, -1, 1, cut);
    spark(c, {32, 29}, 14);
    edge(c);
}

void dome(Canvas& c) {
    field(c, rgb(0x120a34), rgb(0x4a3aa8));
    c.circle(32, 32, 21).glow(faded(paint::amber, 0.8), 4, 1.2);
    c.fill(rgb(0x2a2060)).innerGlow(paint::brightGold, 6).stroke(paint::cream, 1.2);
    // Head and body form one path, so that carve treats them as a single figure.
    c.circle(32, 24, 4.6).path("M 32 29 C 39 29 40 38 43 45 L 21 45 C 24 38 25 29 32 29 Z");
    carve(c, material::silver, 2, 0.6);
    spark(c, {21, 18}, 8);
    edge(c);
}

void burningGround(Canvas& c) {
    field(c, rgb(0x1c0604), rgb(0x7a240c));
    c.oval(32, 47, 24, 8).glow(faded(paint::flame, 0.9), 4, 1.4);
    c.fill(rgb(0x5a1206)).stroke(paint::amber, 1.4);
    // The flame in the middle is larger than the two at its sides and is painted before them.
    for (const auto& [x, y, size] : {std::tuple{0.0, -9.0, 0.72}, {-14.0, -4.0, 0.5}, {14.0, -4.0, 0.5}})
        c.moved(x, y, 0, 1, 1, [&, k = size] {
            // Three layers from dark to pale, each smaller than the one before: with k = 0.5 they
            // measure 0.5, 0.35 and 0.19.
            flame(c, k, rgb(0xf0481a));
            flame(c, k * 0.7, rgb(0xff9a2e));
            flame(c, k * 0.38, rgb(0xffeea0));
        });
    edge(c);
}

void venom(Canvas& c) {
    field(c, rgb(0x14061f), rgb(0x5a2a84));
    c.path("M 32 8 C 37 20 47 28 47 39 C 47 49 40 55 32 55 C 24 55 17 49 17 39 C 17 28 27 20 32 8 Z");
    c.glow(faded(paint::leaf, 0.9), 5, 1.4);
    carve(c, material::jade, 4, 0.6);
    // The eyes and the nose go on after the carving, or it would cover them.
    c.oval(26, 38, 4, 3, 25).oval(38, 38, 4, 3, -25).polygon({{32, 42}, {34, 46}, {30, 46}}).fill(rgb(0x14061f));
    for (const auto& [x, y, r] : {std::tuple{14.0, 21.0, 3.2}, {49.0, 18.0, 2.4}, {52.0, 27.0, 1.6}})
        c.circle(x, y, r).fill(faded(paint::leaf, 0.85));
    edge(c);
}

}

void skillFrame(Canvas& c, const Ramp& metal) {
    // The frame keeps one unit free on each side: 1 + 78 + 1 = 80, the size of the picture.
    ground(c, {1, 1, 78, 78, 14}, inkGround);
    rim(c, {1, 1, 78, 78, 14}, 2, metal);
}

// The sign is enlarged until its square edge is outside the circle.
void rounded(Canvas& c, void (*sign)(Canvas&)) {
    // Enlarged by 1.25, the sign covers -5 to 75, while the circle covers 1 to 69. The middle
    // stays at -5 + 40 = 35.
    c.circle(35, 35, 34).inside([&] { c.moved(-5, -5, 0, 1.25, 1.25, [&] { sign(c); }); });
    c.circle(35, 35, 34).innerGlow(faded(paint::black, 0.8), 3);
}

Picture medallion(const std::string& name, void (*sign)(Canvas&), const Ramp& metal) {
    // Captures by value, because the picture is painted after this call has returned; the ramp is
    // copied as well.
    const auto draw = [=](Canvas& c) {
        // The round icon of 70 units becomes 84, which with the shift of 2 is centred in 88. Its
        // edge then has a radius of 40.8 around 44, and the ring drawn next at radius 41 covers
        // it.
        c.moved(2, 2, 0, 1.2, 1.2, [&] { rounded(c, sign); });
        c.circle(44, 44, 41).drawn(4).relief(metal, 2, 0.6);
    };
    return {"ui_hero", name + "_1", 88, 88, draw, 4};
}

Pictures skillIcons() {
    using namespace skillSigns;
    constexpr int firstJointAttack = 5001;
    // Signs are 64 units wide and these icons 70.
    constexpr double enlarged = 70.0 / 64;
    const std::pair<int, void (*)(Canvas&)> signs[] = {
        {1000, plainBlow}, {1001, pierce}, {1002, charge},   {1003, slash},         {1004, fieryBlow}, {1006, honing},
        {2002, fire},      {2004, dome},   {2005, ice},      {2008, burningGround}, {3001, venom},     {3002, talisman},
        {3004, heal},      {3005, beast},  {5001, twinBlow}, {5002, thunder},       {5003, ward}};

    Pictures all{{"ui_base", "magicitem_1", 80, 80, [](Canvas& c) { skillFrame(c, material::iron); }},
                 {"ui_base", "skillbg_1", 80, 80, [](Canvas& c) { skillFrame(c, material::red); }}};
    for (const auto& [id, sign] : signs) {
        // Joint attacks have an additional "s" in front: 1001 gives "main_skillC_1001_1", but 5001
        // gives "smain_skillC_5001_1".
        const std::string name = (id >= firstJointAttack ? "smain_skillC_" : "main_skillC_") + std::to_string(id) + "_1";
        // The sign is copied into the function, since the table is local and gone by the time of
        // painting.
        all.push_back({"ui_control", name, 70, 70,
                       [draw = sign](Canvas& c) { c.moved(0, 0, 0, enlarged, enlarged, [&] { draw(c); }); }, 4});
        all.push_back(
            {"ui_control", "skillIcon_" + std::to_string(id) + "_1", 70, 70, [draw = sign](Canvas& c) { rounded(c, draw); }, 4});
        // Without its first letter the name becomes "main_skillC_5001_1", which is still free
        // because the square icon has the "s".
        if (id >= firstJointAttack) // the icon that flies to the joint attack's button when the player gets a hero
            all.push_back({"ui_control", name.substr(1), 70, 70, [draw = sign](Canvas& c) { rounded(c, draw); }, 4});
        all.push_back(medallion("skill_skillq_" + std::to_string(id), sign, material::gold));
    }
    // These two medallions have no entry in the table; they use signs again, with a silver ring.
    all.push_back(medallion("skillR_7001", kit::thunder, material::silver));
    all.push_back(medallion("skillR_7002", dome, material::silver));
    return all;
}

const Painter paintsSkillIcons{skillIcons};
}
