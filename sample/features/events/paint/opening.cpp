/*
 * Builds the list of pictures for the opening events from small tables of gifts, scenes and names,
 * and passes the listing function to a Painter. The loops turn table rows into numbered entries,
 * and an entry keeps a callback that draws once it is given a canvas. The landscapes share one
 * routine that is fed a mood and a seed, and the frame goes on afterwards. Because the callbacks
 * outlive the loops, they hold copies, or pointers to constants at namespace scope.
 */
#include "kit.h"
#include "landscape.h"

// Pictures for the events in the first days of a new game server.
namespace {

// Objects in one file are initialised in the order of their definitions, so the pack, the
// lettering, the gifts and the scenes must stay above paintsOpening, whose function reads them.
const std::string openingPack = "ui_kaifuhuodong";
const kit::Lettering openingGold{material::gold, kit::outline::brown};
using OpeningIcon = std::function<void(Canvas&)>;

// Icons are drawn in a square of 64 units, with x and y as its top left corner. A side of 76 gives
// a scale of 76 / 64 = 1.1875, a side of 192 gives 3.
void placedIcon(Canvas& c, const OpeningIcon& icon, double x, double y, double side) {
    c.moved(x, y, 0, side / 64, side / 64, [&] { icon(c); });
}

// The gifts

struct OpeningGift {
    // Both pointers refer to string literals, which live as long as the program, so a copied gift
    // stays valid inside a callback.
    const char *name, *remark;
    OpeningIcon icon;
    Color light;
};
const OpeningGift openingGifts[] = {
    {"启程礼包", "初入江湖", kit::chest, paint::azure},
    {"强化礼包", "百炼成钢", [](Canvas& c) { kit::nugget(c, material::silver, 26, 4); }, paint::jade},
    {"神兵礼包", "宝剑出鞘", [](Canvas& c) { kit::sword(c, material::gold); }, paint::cinnabar},
    {"至尊礼包", "富甲一方", kit::ingot, paint::violet},
};

void giftCard(Canvas& c, const OpeningGift& gift) {
    kit::row(c, false);
    // The card is 112 high, so an icon of 76 at y 18 leaves 18 above and 18 below.
    placedIcon(c, gift.icon, 14, 18, 76);
    c.text(sans, 26, {164, 42}, gift.name).fill(paint::brightGold);
    c.text(sans, 18, {164, 78}, gift.remark).fill(paint::mist);
}

// Expects a canvas of 320 by 470: the heights and the sparks are fixed numbers, and only the
// middle column follows the width.
void giftPoster(Canvas& c, const OpeningGift& gift) {
    const Point centre{c.width / 2, 220};
    c.box(kit::whole(c, 1, 8))
        .fill(Paint::around(
            centre, 340,
            {{0, mix(paint::night, gift.light, 0.75)}, {0.5, mix(paint::night, gift.light, 0.25)}, {1, paint::night}}));
    c.star(centre.x, centre.y, 190, 70, 16)
        .fill(Paint::around(centre, 190, {{0, faded(paint::cream, 0.35)}, {1, faded(gift.light, 0)}}));
    // Half of 192 is taken off both coordinates to centre the icon on the star behind it.
    placedIcon(c, gift.icon, centre.x - 96, centre.y - 96, 192);
    for (const Point at : {Point{56, 90}, {262, 116}, {70, 330}, {256, 322}}) spark(c, at, 10, paint::brightGold);
    c.text(serif, 44, {centre.x, 404}, gift.name).glow(kit::outline::brown, 3, 4).relief(material::gold, 2, 0.78);
    rim(c, kit::whole(c, 1, 8), 2, material::bronze);
    inCorners(c, [&] { fretCorner(c, 8, 8, 30); });
}

// The scenes

struct OpeningScene {
    Mood mood;
    // Start of a run of three seeds. The scenes use 71, 87 and 103, far enough apart that no two
    // share a number.
    unsigned seed;
};

// Paints far ridge, mist and near ridge in that order, so the mist veils only what lies behind it.
// The layers take seed, seed + 1 and seed + 2, for example 71, 72 and 73. The heights suit a
// picture 400 high.
void mountains(Canvas& c, const OpeningScene& scene) {
    const auto& [mood, seed] = scene;
    sky(c, mood);
    ridge(c, mood, {.foot = 330, .height = 210, .width = 190, .far = 0.7, .seed = seed});
    mistBand(c, mood, 290, 60, 0.7, seed + 1);
    ridge(c, mood, {.foot = 420, .height = 170, .width = 230, .far = 0.2, .seed = seed + 2, .gapFrom = 300, .gapTo = 700});
}

// Call this last, since the sky and the ridges would paint over the frame.
void framed(Canvas& c) {
    rim(c, kit::whole(c, 0, 0), 2, material::bronze);
    inCorners(c, [&] { fretCorner(c, 6, 6, 28); });
}

const OpeningScene moonlit{{.sky = {{0, rgb(0x070c1c)}, {0.6, rgb(0x1c3358)}, {1, rgb(0x4a7096)}},
                            .light = {760, 90},
                            .radius = 44,
                            .glow = rgb(0xbfdcff),
                            .disc = rgb(0xf2f7ff),
                            .haze = rgb(0x4c6c90),
                            .rock = rgb(0x0e1828),
                            .horizon = 330,
                            .stars = 1},
                           71};
// Designated initialisers must keep the order in which Mood declares its members. The stars are
// left out here, so that member takes its default.
const OpeningScene burning{{.sky = {{0, rgb(0x180810)}, {0.55, rgb(0x64201c)}, {1, rgb(0xd8763a)}},
                            .light = {250, 250},
                            .radius = 60,
                            .glow = rgb(0xff9a50),
                            .disc = rgb(0xffdca0),
                            .haze = rgb(0x9a4a34),
                            .rock = rgb(0x1c0c10),
                            .horizon = 330},
                           87};
const OpeningScene haunted{{.sky = {{0, rgb(0x100a20)}, {0.6, rgb(0x38245c)}, {1, rgb(0x8a64a8)}},
                            .light = {500, 110},
                            .radius = 52,
                            .glow = rgb(0xd8b0ff),
                            .disc = rgb(0xf6eaff),
                            .haze = rgb(0x664a86),
                            .rock = rgb(0x150e24),
                            .horizon = 330,
                            .stars = 0.6},
                           103};

void royalCity(Canvas& c) {
    mountains(c, burning);
    const Color stone = rgb(0x24141e);
    // The pagodas at 560 and 920 stand 180 to either side of the hall at 740. The wall comes after
    // them and covers their feet.
    pagoda(c, {560, 372}, 190, 4, stone, paint::amber);
    pagoda(c, {920, 372}, 190, 4, stone, paint::amber);
    hall(c, {740, 364}, 270, stone, paint::amber);
    c.box(470, 360, 522, 40).fill(stone);
    // Blocks 22 wide every 34 leave gaps of 12. The last of the 16 starts at 984 and runs past the
    // right edge at 992. They reach down to 362, two units into the wall, so no seam shows.
    for (double x = 474; x < 992; x += 34) c.box(x, 350, 22, 12).fill(stone);
    framed(c);
}

void raceBanner(Canvas& c) {
    c.box(kit::whole(c, 1, 8))
        .fill(Paint::line({0, 0}, {c.width, 0}, {{0, rgb(0x6b2418)}, {0.6, rgb(0x36131a)}, {1, paint::night}}));
    c.layer(0.25, [&] {
        for (const Point at : {Point{520, 34}, {610, 100}, {470, 104}}) cloud(c, at, 30);
    });
    c.box(kit::whole(c, 1, 8)).stroke(paint::deepGold, 2);
}

// Stamps and other small pictures

void endedStamp(Canvas& c, const std::string& race) {
    // With the origin moved to the middle, the box turns about its own centre. Tilted by 4
    // degrees, 296 by 76 takes up about 301 by 96 of the 320 by 98 picture, so a steeper tilt or a
    // larger box would be cut off.
    c.moved(c.width / 2, c.height / 2, -4, 1, 1, [&] {
        c.box(-148, -38, 296, 76, 8).fill(faded(paint::night, 0.7)).stroke(paint::cinnabar, 3);
        c.text(serif, 30, {0, 0}, race + " 已结束").fill(rgb(0xff9a82));
    });
}

void slainStamp(Canvas& c) {
    c.moved(c.width / 2, c.height / 2, -8, 1, 1, [&] {
        c.box(-42, -14, 84, 28, 5).fill(faded(paint::night, 0.85)).stroke(paint::cinnabar, 2);
        c.text(sans, 20, {0, 0}, "已击杀").fill(rgb(0xff9a82));
    });
}

// Places count from 1, and a smaller number would index before the array. From 4 on the metal is
// iron: place 6 gives min(6, 4) - 1 = 3.
void placeMedal(Canvas& c, int place) {
    const Ramp* const metals[] = {&material::gold, &material::silver, &material::bronze, &material::iron};
    const Ramp& metal = *metals[std::min(place, 4) - 1];
    // Sizes follow the canvas because medals of 52 and of 80 both come from here, with radii of 23
    // and 37. The circle is the shape that carve then works on.
    c.circle(c.width / 2, c.height / 2, c.width / 2 - 3);
    kit::carve(c, metal, 3);
    c.text(serif, c.width * 0.5, {c.width / 2, c.height / 2}, std::to_string(place)).fill(pick(metal, 0));
}

void addScenes(Pictures& all) {
    const std::pair<const char*, const OpeningScene*> groups[] = {
        {"荒原兽王", &moonlit}, {"赤焰魔军", &burning}, {"幽冥群妖", &haunted}};
    for (int number = 0; const auto& [name, scene] : groups) {
        const std::string end = std::to_string(++number) + "_1";
        all.push_back(kit::caption(openingPack, "kfqmbosswenzi" + end, name, 480, 72, openingGold));
        all.push_back({openingPack, "kfqmbosslb" + end, 992, 400,
                       [scene = scene](Canvas& c) {
                           mountains(c, *scene);
                           framed(c);
                       },
                       1});
    }
    all.push_back({openingPack, "kfcity_1", 992, 400, royalCity, 1});
    all.push_back(
        {"assets/icon/picture", "publisher_small.jpg", 992, 560,
         [](Canvas& c) {
             // The landscape is laid out for a height of 400, and 1.4 stretches it to the 560 of
             // this picture. The texts and the frame stay outside the stretch to keep their
             // proportions.
             c.moved(0, 0, 0, 1, 1.4, [&] { mountains(c, haunted); });
             c.text(serif, 76, {c.width / 2, 210}, "开服盛典").glow(kit::outline::brown, 4, 4).relief(material::gold, 3, 0.78);
             c.text(sans, 30, {c.width / 2, 300}, "攻略大赛 · 截图征集 · 万元好礼").fill(paint::cream);
             framed(c);
         },
         1});
}

Pictures openingPictures() {
    using namespace kit;
    const std::string& pack = openingPack;
    Pictures all{
        caption(pack, "kfhdtitle_1", "开服庆典", 160, 40, openingGold),
        {pack, "kfrace_1", 992, 130, raceBanner},
        {pack, "kfslain_1", 96, 44, slainStamp},
        {pack, "kfbossmark_1", 64, 64, beast},
    };
    inStates(all, pack, "kfhdtab", 164, 62, [](Canvas& c, State state) { tab(c, state, true); });
    inStates(all, pack, "kfday", 136, 66, [](Canvas& c, State state) { tab(c, state, false); });
    inStates(all, pack, "kflevel", 170, 56, [](Canvas& c, State state) { tab(c, state, false); });
    inStates(all, pack, "kfhelp", 50, 50, [](Canvas& c, State state) { face(c, whole(c, 3, 22), blueFace, state); });
    // Card and poster of one gift share a number, so the first gift yields kfgift1_1 and thda1_1.
    // Capturing the reference by value copies the whole gift.
    for (int number = 0; const OpeningGift& gift : openingGifts) {
        const std::string end = std::to_string(++number) + "_1";
        all.push_back({pack, "kfgift" + end, 242, 112, [gift](Canvas& c) { giftCard(c, gift); }});
        all.push_back({pack, "thda" + end, 320, 470, [gift](Canvas& c) { giftPoster(c, gift); }});
    }
    for (int number = 0; const char* race : {"等级竞技", "英雄竞技", "光翼竞技", "龙魂竞技", "官职竞技", "魂石竞技"})
        all.push_back({pack, "djjjzi" + std::to_string(++number) + "_1", 320, 98, [race](Canvas& c) { endedStamp(c, race); }});
    for (int place = 1; place <= 4; ++place)
        all.push_back({pack, "kfplace" + std::to_string(place) + "_1", 52, 52, [place](Canvas& c) { placeMedal(c, place); }});
    // The second number is how many places a series has; places 5 and 6 are iron like place 4.
    for (const auto& [name, places] : {std::pair{"kfjjpm", 5}, {"xfdbdi", 6}})
        for (int place = 1; place <= places; ++place)
            all.push_back(
                {pack, name + std::to_string(place) + "_1", 80, 80, [place = place](Canvas& c) { placeMedal(c, place); }});
    addScenes(all);
    return all;
}

const Painter paintsOpening{openingPictures};

}
