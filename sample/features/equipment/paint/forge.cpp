/*
 * Draws the pictures for strengthening equipment, its soul stones and its five legendary levels,
 * and some item icons. An entry in `Pictures` gives a pack, a name, a size and a function that
 * paints on a `Canvas`. `pictures` runs the five `add` functions over one list, and `paints` hands
 * that function to a `Painter`. The entries outlive the function that adds them, so their lambdas
 * copy loop variables and local tables. The equipment icons are drawn on a field of 64 x 64, which
 * `centred` scales to the size at hand.
 */
#include "../../character/paint/dollStage.h"

#include <numbers>

namespace {
namespace forge {

const std::string pack = "ui_duanzao";
// `level` must lie between 1 and 5: 1 gives index 0, jade, and 5 gives index 4, gold. The array is
// static, so the reference outlives the call.
const Ramp& levelStuff(int level) {
    static const Ramp byLevel[] = {material::jade, material::blue, material::violet, material::red, material::gold};
    return byLevel[level - 1];
}

// Opaque, because these panels are drawn over texts.
void opaquePanel(Canvas& c) {
    c.box(kit::whole(c, 1, 4)).fill(rgb(0x101828));
    kit::panel(c);
}

// The icons of the ten equipment positions, each 64 x 64.

void bracelet(Canvas& c) {
    c.oval(32, 32, 24, 15, -25).drawn(8);
    kit::carve(c, material::gold, 3);
    // The bead hides the band's front: the oval's short half axis of 15, turned by -25 degrees,
    // ends about (6, 14) from the centre, near (38, 45).
    c.circle(38, 45, 6);
    kit::carve(c, material::jade, 3);
}

void belt(Canvas& c) {
    c.box(3, 24, 58, 16, 4);
    kit::carve(c, material::red, 3, 0.4);
    c.box(20, 19, 24, 26, 6);
    kit::carve(c, material::gold, 3);
    gem(c, {32, 32}, 6, material::jade);
}

// Positions 4 and 5 share the bracelet, 6 and 7 the ring, so loops that need each picture once
// leave out 5 and 7. Position 9, and any number without a case, gets the belt.
void piece(Canvas& c, int position) {
    switch (position) {
    case 0: return kit::helmet(c);
    case 1: return kit::necklace(c);
    case 2: return kit::armour(c);
    case 3: return kit::sword(c, material::silver);
    case 4:
    case 5: return bracelet(c);
    case 6:
    case 7: return kit::ring(c);
    case 8: return kit::boots(c);
    default: return belt(c);
    }
}

// Brings the icon's centre, (32, 32), to the middle of the canvas. On 128 x 128 with a scale of
// 1.9 the icon starts at 64 - 60.8 = 3.2 and is 121.6 wide.
void centred(Canvas& c, double scale, const std::function<void()>& drawIcon) {
    c.moved(c.width / 2 - 32 * scale, c.height / 2 - 32 * scale, 0, scale, scale, drawIcon);
}

void aura(Canvas& c, double radius, Color light, double strength) {
    const Point middle{c.width / 2, c.height / 2};
    c.circle(middle.x, middle.y, radius).fill(Paint::around(middle, radius, {{0, faded(light, strength)}, {1, faded(light, 0)}}));
}

// `turn` counts in gaps between sparks, not in full circles: with ten sparks, 0.2 is 7.2 degrees.
// A turn of 1 puts each spark on its neighbour's place and looks like 0, which lets a series of
// frames close.
void orbit(Canvas& c, double radius, int sparks, double turn, Color light) {
    for (int i = 0; i < sparks; ++i) {
        const double angle = (i + turn) * 2 * std::numbers::pi / sparks;
        spark(c, {c.width / 2 + radius * std::cos(angle), c.height / 2 + radius * std::sin(angle)}, 7, light);
    }
}

// The dialog's pages

void stage(Canvas& c) {
    const Area all = kit::whole(c, 1, 6);
    ground(c, all, {{0, rgb(0x141c30)}, {0.6, rgb(0x231a28)}, {1, rgb(0x3d1c16)}});
    aura(c, c.width / 2 - 4, paint::flame, 0.16);
    // The remainders scatter 26 specks without a random generator, so each drawing is the same.
    // They stay 14 from the sides and between 110 and 510 down; on a width of 368, speck 3 has x =
    // 14 + 412.5 mod 340 = 86.5.
    for (int i = 0; i < 26; ++i)
        c.circle(14 + std::fmod(i * 137.5, c.width - 28), 110 + std::fmod(i * 71.3, 400), 0.8 + i % 3 * 0.4)
            .fill(faded(paint::amber, 0.3));
    rim(c, all, 2, material::bronze);
}

void powerPlate(Canvas& c) {
    gildedBand(c, faded(paint::lacquer, 0.92));
    c.text(serif, 22, {c.width / 2, 20}, "战斗力").fill(paint::brightGold);
}

void embossed(Canvas& c, const std::string& words, double size) {
    c.text(serif, size, {c.width / 2, c.height / 2}, words).stroke(kit::outline::brown, 4);
    c.text(serif, size, {c.width / 2, c.height / 2}, words).relief(material::gold, 1.5, 0.75);
}

void disc(Canvas& c) {
    c.circle(110, 110, 100)
        .glow(paint::flame, 6, 0.8)
        .fill(Paint::around({110, 100}, 100, {{0, rgb(0x7a3418)}, {1, paint::night}}));
    c.circle(110, 110, 100).drawn(5).relief(material::gold, 2);
    c.circle(110, 110, 91).stroke(faded(paint::gold, 0.4), 1);
    for (const Point at : {Point{10, 110}, {210, 110}, {110, 10}}) gem(c, at, 7, material::red);
}

void burst(Canvas& c, int frame) {
    // The numbers suit frames 1 to 4: the fade falls from 0.82 to 0.28 and the ring grows from 49
    // to 106. A fifth frame would reach 125 and leave the canvas, whose half is 120.
    const double fade = 1 - frame * 0.18;
    aura(c, 50 + frame * 16, paint::amber, fade);
    c.circle(120, 120, 30 + frame * 19).stroke(faded(paint::brightGold, fade), 4);
    orbit(c, 30 + frame * 19, 10, frame * 0.2, paint::brightGold);
}

void mark(Canvas& c, bool isHeart, bool lit) {
    if (isHeart) c.path("M 20 35 C 0 21 3 6 13 6 C 17 6 19 9 20 12 C 21 9 23 6 27 6 C 37 6 40 21 20 35 Z");
    else c.star(20, 21, 18, 8.5, 5);
    kit::carve(c, !lit ? material::iron : isHeart ? material::red : material::gold, 3, lit ? 0.62 : 0.4);
}

void rise(Canvas& c) {
    c.polygon({{11, 3}, {21, 14}, {15, 14}, {15, 22}, {7, 22}, {7, 14}, {1, 14}});
    kit::carve(c, material::jade, 2, 0.7);
}

void wheel(Canvas& c) {
    aura(c, 110, paint::violet, 0.45);
    c.circle(180, 180, 128).glow(paint::violet, 4, 0.4).fill(faded(paint::night, 0.55));
    c.circle(180, 180, 128).drawn(3).relief(material::gold, 1.5);
    c.circle(180, 180, 80).stroke(faded(paint::gold, 0.45), 1.2);
}

void stone(Canvas& c, const Ramp& stuff, const std::string& sign) {
    c.circle(50, 50, 35).shadow(paint::black, 4).fill(paint::night);
    c.circle(50, 50, 35).drawn(4).relief(material::bronze, 1.5);
    c.star(50, 50, 29, 25, 6).glow(pick(stuff, 0.6), 3, 1).relief(stuff, 8, 0.5);
    c.text(serif, 24, {50, 48}, sign).shadow(paint::black, 1.5, 0, 1).fill(paint::cream);
}

void addFrame(Pictures& all) {
    using namespace kit;
    const Lettering golden{material::gold, outline::brown};
    for (const auto& [page, title] :
         {std::pair{"0", "强化"}, {"2", "魂石"}, {"3", "传世"}}) // tall, because `EquipDialog` draws them from 48 above its top
        all.push_back({pack, std::string{"equip_title"} + page + "_1", 96, 112, [title](Canvas& c) { embossed(c, title, 30); }});
    for (char digit = '0'; digit <= '9'; ++digit)
        all.push_back({pack, std::string{"qhzl"} + digit + "_1", 30, 44, [digit](Canvas& c) { embossed(c, {digit}, 42); }});
    all.push_back(caption(pack, "qianghuazi1_1", "百炼成钢", 160, 36, golden));
    all.push_back(caption(pack, "qianghuazi2_1", "炉火纯青", 160, 36, {material::red, outline::blood}));

    inStates(all, pack, "forgetab", 100, 70, [](Canvas& c, State s) { tab(c, s, true); });
    inStates(all, pack, "forgeside", 152, 56, [](Canvas& c, State s) { tab(c, s, false); });
    inStates(all, pack, "forgegold", 160, 58, [](Canvas& c, State s) { button(c, amberFace, s); });
    inStates(all, pack, "forgeblue", 160, 58, [](Canvas& c, State s) { button(c, blueFace, s); });
    inStates(all, pack, "forgesmall", 130, 56, [](Canvas& c, State s) { face(c, whole(c, 3, 6), blueFace, s); });
    inStates(all, pack, "forgebuy", 100, 56, [](Canvas& c, State s) { face(c, whole(c, 3, 6), blueFace, s); });

    const auto plainRow = [](Canvas& c) { c.box(whole(c, 0, 6)).fill(faded(paint::steel, 0.22)); };
    const Pictures plates{
        {pack, "forgestage_1", 368, 626, stage, 1},
        {pack, "forgepower_1", 360, 84, powerPlate},
        {pack, "forgeheading_1", 320, 40, [](Canvas& c) { gildedBand(c, faded(paint::slate, 0.9)); }},
        {pack, "forgeflash_1", 300, 44, [](Canvas& c) { gildedBand(c, faded(paint::black, 0.9)); }},
        {pack, "legendtop_1", 320, 84, [](Canvas& c) { gildedBand(c, faded(paint::lacquer, 0.9)); }},
        {pack, "forgerow_1", 320, 34, plainRow},
        {pack, "forgetile_1", 152, 104, [](Canvas& c) { row(c, false); }},
        {pack, "forgeshade", 32, 32, [](Canvas& c) { c.box(whole(c, 0, 6)).fill(faded(paint::black, 0.7)); }},
        {pack, "forgepanel", 60, 60, opaquePanel},
        {pack, "forgeingot_1", 32, 32, [](Canvas& c) { centred(c, 0.5, [&] { ingot(c); }); }, 4},
        {pack, "legendcase_1", 174, 340, inset},
    };
    all.insert(all.end(), plates.begin(), plates.end());

    // The outer lambdas outlive this round of the loop and copy `position`; the inner ones may
    // refer to it, as they are needed only while the picture is drawn.
    for (int position = 0; position < 10; ++position) {
        const std::string number = std::to_string(position);
        all.push_back(
            {pack, "equipBtn" + number + "_1", 128, 128, [=](Canvas& c) { centred(c, 1.9, [&] { piece(c, position); }); }});
        all.push_back({pack, "forgeplace" + number + "_1", 72, 72, [=](Canvas& c) {
                           cell(c, material::iron, 0.3);
                           centred(c, 0.9, [&] { piece(c, position); });
                       }});
    }
}

void addStrengthening(Pictures& all) {
    all.push_back({pack, "forgedisc_1", 220, 220, disc});
    all.push_back({pack, "forgerise_1", 24, 24, rise, 4});
    for (const auto& [name, isHeart, lit] :
         {std::tuple{"star_1", false, true}, {"starbg_1", false, false}, {"heart_1", true, true}, {"heartBg_1", true, false}})
        all.push_back({pack, name, 40, 40, [isHeart, lit](Canvas& c) { mark(c, isHeart, lit); }, 4});
    for (int frame = 1; frame <= 4; ++frame) {
        all.push_back({pack, "qhcg_" + std::to_string(frame), 240, 240, [frame](Canvas& c) { burst(c, frame); }, 1});
        all.push_back({pack, "forgeshort_" + std::to_string(frame), 320, 52, [frame](Canvas& c) {
                           // The opacity climbs through 1/3, 2/3 and 1 and drops to 0.5 in the
                           // fourth frame. Dividing by 3 instead of 3.0 would give 0 for the first
                           // two.
                           c.box(kit::whole(c, 3, 10)).stroke(faded(paint::amber, frame == 4 ? 0.5 : frame / 3.0), 3);
                       }});
    }
}

void addSoulStones(Pictures& all) {
    // The order gives the numbers: 命 is `soulstone1_1`, 伤 is `soulstone6_1`. A new kind in the
    // middle would rename those behind it.
    const std::pair<Ramp, std::string> stones[] = {{material::red, "命"},  {material::bronze, "御"}, {material::blue, "抗"},
                                                   {material::gold, "攻"}, {material::violet, "暴"}, {material::jade, "伤"}};
    int step = 0;
    for (const auto& kind : stones)
        all.push_back({pack, "soulstone" + std::to_string(++step) + "_1", 100, 100,
                       [kind](Canvas& c) { stone(c, kind.first, kind.second); }});
    all.push_back({pack, "stonewheel_1", 360, 360, wheel, 1});
    all.push_back({pack, "stonelevel_1", 56, 24,
                   [](Canvas& c) { c.box(kit::whole(c, 1, 11)).fill(paint::night).stroke(paint::deepGold, 1); }});
    all.push_back({pack, "stoneframe_1", 80, 80,
                   [](Canvas& c) { c.arc(40, 40, 36, 135, 405).drawn(4).glow(paint::amber, 2).fill(paint::brightGold); }});
    all.push_back({pack, "stonenext_1", 70, 28, rise, 4});
}

void addLegends(Pictures& all) {
    for (int level = 1; level <= 5; ++level) {
        const Ramp& stuff = levelStuff(level);
        const Color light = pick(stuff, 0.75);
        all.push_back({pack, "quality" + std::to_string(level) + "_1", 160, 160,
                       [stuff](Canvas& c) { c.circle(80, 80, 74).drawn(5).relief(stuff, 2, 0.6); }});
        for (int frame = 1; frame <= 6; ++frame) {
            const std::string end = std::to_string(level) + '_' + std::to_string(frame);
            // Level 1 has 3 sparks, level 5 has 7. Over six frames they move on by one gap, so
            // frame 6 leads into frame 1 without a jump.
            const auto glow = [=](Canvas& c) { orbit(c, 64, level + 2, frame / 6.0, light); };
            // Turns a kit drawing that takes a ramp into the function of one frame. The aura lies
            // below, the piece in the middle and the sparks on top. Everything is captured by
            // copy, since `glow` ends with this round of the loop.
            const auto radiant = [=](void (*maker)(Canvas&, const Ramp&)) {
                return [=](Canvas& c) {
                    // The light is weakest at frame 3, with 0.4, and strongest at frame 6, with
                    // 0.58; frame 1 goes on with 0.52, so the pulse repeats smoothly.
                    aura(c, 78, light, 0.4 + 0.06 * std::abs(frame - 3));
                    centred(c, 2.1, [&] { maker(c, stuff); });
                    glow(c);
                };
            };
            all.push_back({"textures/chensEquip", "chensEff" + end, 160, 160, glow, 1});
            all.push_back({"textures/chensCloth", "412" + end, 160, 160, radiant(kit::robe), 1});
            all.push_back({"textures/chensWeapon", "413" + end, 160, 160, radiant(kit::sword), 1});
            if (level == 2) // 传世龙渊, a boss's drop, is a sword of this stage
                all.push_back({"textures/chensWeapon", "2015_" + std::to_string(frame), 160, 160, radiant(kit::sword), 1});
        }
    }
    // Armour (2) and sword (3) are left out here, while the loop above draws robes and swords for
    // each level; 5 and 7 would repeat 4 and 6.
    for (const int position : {0, 1, 4, 6, 8, 9})
        all.push_back({"textures/chensEquip", "chens" + std::to_string(position) + "_1", 160, 160, [position](Canvas& c) {
                           aura(c, 74, paint::amber, 0.4);
                           centred(c, 1.7, [&] { piece(c, position); });
                       }});
}

void addIcons(Pictures& all) {
    const auto add = [&all](int number, std::function<void(Canvas&)> draw) {
        all.push_back({"itemicons", "itemicon_" + std::to_string(number), 64, 64, std::move(draw), 4});
    };
    add(201, [](Canvas& c) { kit::nugget(c, material::silver, 26, 4); });
    add(210, [](Canvas& c) { kit::nugget(c, material::jade, 20, 6); });
    add(211, [](Canvas& c) { kit::nugget(c, material::blue, 24, 6); });
    add(212, [](Canvas& c) { kit::nugget(c, material::violet, 28, 6); });
    add(214, [](Canvas& c) { c.circle(32, 32, 21).glow(paint::amber, 5).relief(material::gold, 10, 0.6); });
    add(213, [](Canvas& c) {
        c.polygon({{18, 13}, {46, 13}, {58, 27}, {32, 57}, {6, 27}});
        kit::carve(c, material::red, 7, 0.58);
    });
    // Numbers run from 4101 for the helmet to 4191 for the belt. 4151 and 4171 are absent, as
    // positions 5 and 7 have no picture of their own.
    for (const int position : {0, 1, 2, 3, 4, 6, 8, 9})
        add(4101 + position * 10, [position](Canvas& c) {
            aura(c, 32, paint::amber, 0.7);
            piece(c, position);
        });
}

Pictures pictures() {
    Pictures all;
    for (const auto add : {addFrame, addStrengthening, addSoulStones, addLegends, addIcons}) add(all);
    return all;
}

// Stands below `pack` because objects of one file are constructed in order, and `pictures` reads
// it.
const Painter paints{pictures};

}
}
