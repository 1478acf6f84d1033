/*
 * Paints the pictures for the VIP window, the privilege card and the treasure hunt. Small helpers
 * for light, golden words, scaled icons and a dusky mountain scene are shared by the three groups.
 * Each group has a function that returns its list of `Pictures`, and a `Painter` constant at the
 * end that takes this function. Drawing functions paint from back to front, so the order of their
 * calls decides what covers what.
 */
#include "kit.h"
#include "landscape.h"

namespace {

using IconPainter = std::function<void(Canvas&)>;

// One of the kit's icons, which are 64 points square.
void iconAt(Canvas& c, Point centre, double scale, const IconPainter& icon) {
    // Moves the icon's own middle, (32, 32), onto `centre`. At scale 2.6 around (130, 125) its
    // corner comes to (46.8, 41.8), as 32 * 2.6 is 83.2.
    c.moved(centre.x - 32 * scale, centre.y - 32 * scale, 0, scale, scale, [&] { icon(c); });
}

// The light fades to nothing exactly at the radius, so the circle shows no edge.
void lightAt(Canvas& c, Point centre, double radius, Color light) {
    c.circle(centre.x, centre.y, radius).fill(Paint::around(centre, radius, {{0, faded(light, 0.6)}, {1, faded(light, 0)}}));
}

// The words are drawn twice: first shadow and outline, then the gradient on top, which covers the
// part of the outline that reaches into the letters. Outline and gradient follow `size`, so the
// look is the same at 16 points and at 84.
void goldWords(Canvas& c, Point centre, double size, const std::string& words) {
    c.text(serif, size, centre, words).shadow(paint::black, 3, 0, 2).stroke(kit::outline::brown, size / 9);
    c.text(serif, size, centre, words)
        .fill(Paint::down(centre.y - size / 2, centre.y + size / 2,
                          {{0, paint::white}, {0.4, paint::brightGold}, {1, paint::gold}}));
}

// The picture is dark enough for texts and buttons on it.
void framedPeaks(Canvas& c, Color tint) {
    // The light stands at twice the picture's height, far below the lower edge, so its disc is out
    // of sight and just the tinted sky tells of it. The other measures are shares of the height
    // too, which lets pictures of different sizes use the scene.
    const Mood dusk{.sky = {{0, paint::night}, {0.6, mix(paint::night, tint, 0.3)}, {1, mix(paint::night, tint, 0.55)}},
                    .light = {c.width / 2, c.height * 2},
                    .radius = 1,
                    .glow = tint,
                    .disc = tint,
                    .haze = mix(paint::night, tint, 0.4),
                    .rock = paint::night,
                    .horizon = c.height * 0.8};
    sky(c, dusk);
    ridge(c, dusk, {c.height * 0.85, c.height * 0.55, 130, 0.7, 3});
    ridge(c, dusk, {c.height * 1.05, c.height * 0.45, 170, 0.15, 8});
    rim(c, kit::whole(c, 1), 2, material::bronze);
}

// Star, light and icon follow the middle of the canvas, but the two sparks have fixed places that
// suit 260 by 250 points. Another size would need new ones.
void vipShowcase(Canvas& c, const Ramp& colour, const IconPainter& icon) {
    const Area card = kit::whole(c, 4, 12);
    const Point middle{c.width / 2, c.height / 2};
    ground(c, card, {{0, pick(colour, 0.25)}, {1, pick(colour, 0.04)}});
    c.star(middle.x, middle.y, 116, 40, 16).fill(faded(pick(colour, 0.8), 0.14));
    lightAt(c, middle, 112, pick(colour, 0.75));
    iconAt(c, middle, 2.6, icon);
    spark(c, {64, 66}, 12);
    spark(c, {200, 178}, 9);
    rim(c, card, 3);
    inCorners(c, [&] { fretCorner(c, 12, 12, 24); });
}

void vipPlate(Canvas& c, const kit::Face& look, double size, const std::string& words) {
    kit::button(c, look, kit::up);
    goldWords(c, {c.width / 2, c.height / 2}, size, words);
}

// Level 0 gets a grey number plate and nothing else. A higher level adds a gift picture and three
// banners, five pictures in all.
void addVipLevel(Pictures& all, int level) {
    const std::string number = std::to_string(level), name = "VIP" + number;
    const kit::Face look = level == 0 ? kit::greyFace : kit::redFace;
    // The function is kept in `all` after this call has returned, so it must copy `look` and
    // `name`; references to them would dangle.
    all.push_back({"ui_vip", "vip_numH_" + number + "_1", 132, 56, [=](Canvas& c) { vipPlate(c, look, 30, name); }});
    if (level == 0) return;

    all.push_back({"ui_vip", "libao" + number + "_1", 112, 94, [=](Canvas& c) {
                       lightAt(c, {56, 42}, 42, paint::amber);
                       iconAt(c, {56, 38}, 1.2, kit::chest);
                       goldWords(c, {56, 80}, 19, name + "礼包");
                   }});
    // The division drops the remainder, so the extra boss fights grow at every odd level: levels 1
    // and 2 give 1, level 3 gives 2, level 12 gives 6. Experience grows by 5% a level, up to 60%
    // at level 12.
    const std::string banners[] = {name + "专属礼包", "打怪经验 +" + std::to_string(5 * level) + "%",
                                   "首领挑战 +" + std::to_string((level + 1) / 2) + "次"};
    for (int i = 0; i < 3; ++i)
        all.push_back({"ui_vip", "vipbg" + number + "_" + std::to_string(i + 1) + "_1", 260, 48, [words = banners[i]](Canvas& c) {
                           kit::noticeStrip(c);
                           goldWords(c, {130, 24}, 24, words);
                       }});
}

Pictures vipPictures() {
    Pictures all{
        kit::caption("ui_vip", "viptitle_1", "VIP", 96, 40, {material::gold, kit::outline::brown}),
        {"ui_vipscene", "vipscene_1", 1068, 336, [](Canvas& c) { framedPeaks(c, paint::azure); }},
        {"ui_vip", "viphot_1", 56, 28, [](Canvas& c) { vipPlate(c, kit::redFace, 16, "热门"); }},
        {"ui_vip", "vip_tqg_1", 52, 52,
         [](Canvas& c) {
             c.polygon({{8, 28}, {14, 22}, {22, 30}, {40, 10}, {46, 15}, {22, 43}});
             kit::carve(c, material::jade, 3, 0.65);
         }},
    };
    kit::inStates(all, "ui_vip", "viptab", 100, 70, [](Canvas& c, kit::State state) { kit::tab(c, state, true); });
    for (int level = 0; level <= 12; ++level) addVipLevel(all, level);

    // One arrow shape, pointing right, serves both sides: the left one is turned by 180 degrees
    // around the middle of the button. The names with a B differ just in the grey face.
    const std::tuple<std::string, double, kit::Face> arrows[] = {
        {"L", 180, kit::blueFace}, {"LB", 180, kit::greyFace}, {"R", 0, kit::blueFace}, {"RB", 0, kit::greyFace}};
    for (const auto& [side, turn, look] : arrows)
        all.push_back({"ui_vip", "vip_" + side + "btn_1", 56, 88, [=](Canvas& c) {
                           kit::button(c, look, kit::up);
                           c.moved(28, 44, turn, 1, 1, [&] {
                               c.polygon({{-9, -17}, {12, 0}, {-9, 17}, {-3, 0}});
                               kit::carve(c, material::gold, 2, 0.7);
                           });
                       }});

    const std::pair<std::string, IconPainter> subjects[] = {
        {"Gift", kit::chest}, {"Exp", kit::book}, {"Boss", [](Canvas& c) { kit::sword(c, material::gold); }}};
    const std::pair<std::string, Ramp> tiers[] = {{"1", material::blue}, {"2", material::violet}, {"3", material::red}};
    // Three subjects in three colours make nine pictures, from `vipbgGift1_1` to `vipbgBoss3_1`.
    // The subject in the name keeps them apart from the banners of the levels, such as
    // `vipbg1_1_1`.
    for (const auto& [subject, icon] : subjects)
        for (const auto& [tier, colour] : tiers)
            all.push_back(
                {"ui_vip", "vipbg" + subject + tier + "_1", 260, 250, [=](Canvas& c) { vipShowcase(c, colour, icon); }});

    const std::pair<std::string, std::string> privileges[] = {
        {"exp", "打怪经验加成"}, {"boss", "首领挑战次数"},  {"bricks", "每日金砖次数"}, {"travel", "免费传送"},
        {"store", "随身仓库"},   {"sweep", "副本一键扫荡"}, {"title", "专属尊贵称号"}};
    for (const auto& [name, words] : privileges)
        all.push_back(
            {"ui_vip", "vip_tq_" + name + "_1", 200, 30, [=](Canvas& c) {
                 // `text` centres the words on a point, so half their width is added to make them
                 // start at x = 1. The width comes from the bytes: a Chinese character has 3 in
                 // UTF-8 and is `size` wide. Six characters are 18 bytes, 132 points, which puts
                 // the centre at 67. A Latin letter would count as a third of a character and
                 // shift the line.
                 constexpr double size = 22, bytesOfACharacter = 3;
                 c.text(sans, size, {1 + size * double(words.size()) / bytesOfACharacter / 2, 15}, words).fill(paint::cream);
             }});
    return all;
}

// Shadow, rim and word are shares of the card's height, so one function draws the large card and
// the item icon. The rim is at least 2 points wide: a height of 200 gives about 4.2, but 38 would
// give just 0.8.
void nobleCard(Canvas& c, const Area& card) {
    c.box(card).shadow(paint::black, card.h / 14, 0, card.h / 28);
    ground(c, card, lacquerGround);
    rim(c, card, std::max(2.0, card.h / 48));
    goldWords(c, {card.x + card.w / 2, card.y + card.h / 2}, card.h * 0.55, "尊");
}

void cardScene(Canvas& c) {
    framedPeaks(c, paint::cinnabar);
    lightAt(c, {250, 160}, 156, paint::amber);
    // The card is laid out around the origin, so that it tilts about its own middle. The clouds
    // are drawn in the same frame and keep to its corners.
    c.moved(250, 160, -8, 1, 1, [&] {
        nobleCard(c, {-165, -100, 330, 200, 16});
        cloud(c, {-108, 52}, 28);
        cloud(c, {108, -52}, 28);
    });
    spark(c, {404, 50}, 18);
    goldWords(c, {700, 116}, 84, "尊贵特权");
    c.text(serif, 28, {700, 208}, "一卡在手 · 三十天尽享四大特权").shadow(paint::black, 3, 0, 2).fill(paint::cream);
}

Pictures cardPictures() {
    Pictures all{{"ui_tequan", "cardscene_1", 1002, 320, cardScene},
                 {"itemicons", "itemicon_659", 64, 64,
                  [](Canvas& c) {
                      nobleCard(c, {4, 13, 56, 38, 5});
                  },
                  4}};
    const std::string states[] = {"体验礼包", "激活礼包", "每日礼包"};
    // `words` is a copy made for the stored function, as the array ends with this call.
    for (int i = 0; i < 3; ++i)
        all.push_back({"ui_tequan", "lbwz" + std::to_string(i + 1) + "_1", 180, 64, [words = states[i]](Canvas& c) {
                           goldWords(c, {90, 32}, 38, words);
                       }});
    const std::pair<std::string, IconPainter> perks[] = {
        {"exp", kit::book}, {"gift", kit::chest}, {"key", kit::key}, {"ingot", kit::ingot}};
    for (const auto& [name, icon] : perks)
        all.push_back({"ui_tequan", "perk_" + name + "_1", 96, 96, [=](Canvas& c) {
                           lightAt(c, {48, 48}, 48, paint::amber);
                           iconAt(c, {48, 48}, 1.3, icon);
                       }});
    return all;
}

void treasureMap(Canvas& c) {
    // The upper and lower edges step by 5 points at each fold, which makes the sheet look creased.
    // The route is drawn after the paper and runs up to the cross.
    c.polygon({{6, 14}, {23, 9}, {41, 14}, {58, 9}, {58, 50}, {41, 55}, {23, 50}, {6, 55}});
    kit::carve(c, material::paper, 2, 0.6);
    c.curve({{13, 45}, {22, 30}, {33, 40}, {42, 28}}, false).stroke(paint::deepGold, 2);
    c.path("M 41 18 L 51 28 M 51 18 L 41 28").stroke(paint::cinnabar, 3);
}

Pictures huntPictures() {
    Pictures all{
        kit::caption("ui_treasure", "hunttitle_1", "寻宝", 96, 40, {material::gold, kit::outline::brown}),
        kit::caption("ui_treasure", "exchangetitle_1", "积分兑换", 168, 40, {material::gold, kit::outline::brown}),
        {"itemicons", "itemicon_353", 64, 64, treasureMap, 4},
        {"ui_treasure", "huntscene_1", 624, 326,
         [](Canvas& c) {
             framedPeaks(c, paint::violet);
             goldWords(c, {210, 50}, 38, "藏宝阁中觅神兵");
         }},
    };
    kit::inStates(all, "ui_treasure", "hunttab", 100, 70, [](Canvas& c, kit::State state) { kit::tab(c, state, true); });
    const Color lights[] = {paint::sky, paint::rose, paint::amber};
    // A larger chest gets a higher centre to stay inside the 100 points: at scale 1.5 it reaches
    // 48 points below the centre, to 98, while from 58 it would reach 106. The sparks also grow in
    // number, from none to two.
    for (int size = 0; size < 3; ++size)
        all.push_back(
            {"ui_treasure", "huntchest" + std::to_string(size + 1) + "_1", 112, 100, [size, light = lights[size]](Canvas& c) {
                 lightAt(c, {56, 50}, 50, light);
                 iconAt(c, {56, 58 - 4.0 * size}, 1.1 + 0.2 * size, kit::chest);
                 if (size > 0) spark(c, {92, 20}, 10);
                 if (size > 1) spark(c, {16, 32}, 8);
             }});
    return all;
}

const Painter paintsVip{vipPictures};
const Painter paintsCard{cardPictures};
const Painter paintsHunt{huntPictures};

}
