/*
 * Draws the pictures for two screens and a few item icons. The tower's map and its path pictures
 * share `towerWay` and `steppingStones`: the map shows all stones unlit, and a path picture shows
 * one leg lit, with its stones at the same places. Nodes, chests and stars are drawn once per
 * state, and the state is part of the picture's name or selects it. `trialPictures` starts with a
 * fixed list, then lets the helpers append the numbered families to it.
 */
#include "kit.h"
#include "landscape.h"

#include <cmath>

// The trial tower's map, the battlefield's banner and medals, and the items of the trials.
namespace {

const Mood towerNight{.sky = {{0, rgb(0x070d22)}, {0.5, rgb(0x14284a)}, {1, rgb(0x35587a)}},
                      .light = {668, 128},
                      .radius = 36,
                      .glow = rgb(0xffe2ae),
                      .disc = rgb(0xfff8e2),
                      .haze = rgb(0x41627f),
                      .rock = rgb(0x101d33),
                      .horizon = 420,
                      .stars = 1};
// The light's x of 213 is the middle of the banner, which is 426 wide, so it shines between the
// two flags.
const Mood battleDusk{.sky = {{0, rgb(0x1c1230)}, {0.5, rgb(0x6a2c3c)}, {1, rgb(0xe08a4a)}},
                      .light = {213, 96},
                      .radius = 40,
                      .glow = rgb(0xffc37a),
                      .disc = rgb(0xfff0c0),
                      .haze = rgb(0xa8644e),
                      .rock = rgb(0x22142a),
                      .horizon = 170};

// The middles of the floors' nodes and of two treasure chests. If you change one, move the path panels in `shilianta.Xml` too.
constexpr Point towerWay[] = {{80, 53}, {155, 248}, {290, 338}, {399, 142}, {480, 83}, {540, 268}, {714, 402}};
// Room around the rectangle that two neighbouring nodes span, so that stones of radius 5 and their
// glow are not cut off on a flat leg. It also enters the position and size of each path picture,
// so the panels depend on it as well.
constexpr double towerWayMargin = 12;

// Places stones at even distances between two nodes but none on the nodes themselves. The first
// leg is about 209 long, which gives 10 steps and therefore 9 stones, almost 21 apart. Rounding
// down keeps the steps at 20 or more; a leg shorter than 40 gets no stone.
void steppingStones(Canvas& c, Point from, Point to, bool lit) {
    const int stones = int(std::hypot(to.x - from.x, to.y - from.y) / 20);
    for (int i = 1; i < stones; ++i)
        c.circle(std::lerp(from.x, to.x, 1.0 * i / stones), std::lerp(from.y, to.y, 1.0 * i / stones), 5);
    // The loop only collects circles; this one call paints them together.
    if (lit) c.glow(paint::amber, 3).relief(material::gold, 3, 0.7);
    else c.relief(material::iron, 3, 0.6);
}

void towerMap(Canvas& c) {
    sky(c, towerNight);
    ridge(c, towerNight, {.foot = 440, .height = 300, .width = 130, .far = 0.8, .seed = 15});
    pagoda(c, {690, 392}, 240, 7, rgb(0x10182a), rgb(0xffd27a));
    mistBand(c, towerNight, 380, 80, 0.6, 31);
    ridge(c, towerNight, {.foot = 490, .height = 190, .width = 190, .far = 0.3, .seed = 43});
    // Starts at 1 because each leg needs the node before it: seven nodes make six legs. The stones
    // come after the landscape, which would otherwise cover them.
    for (std::size_t i = 1; i < std::size(towerWay); ++i) steppingStones(c, towerWay[i - 1], towerWay[i], false);
    rim(c, kit::whole(c, 1, 4), 2);
}

// Makes a picture for each leg that is just large enough for its two nodes and the margin. Drawing
// is shifted by the corner, so the leg can keep the map's coordinates. `path1_1` has its corner at
// 68, 41 and is 99 wide and 219 high, so it covers the unlit stones when it is put there on the
// map.
void addTowerWay(Pictures& all, const std::string& pack) {
    for (std::size_t i = 1; i < std::size(towerWay); ++i) {
        const Point from = towerWay[i - 1], to = towerWay[i];
        // The smaller coordinate is taken for x and y separately, because some legs lead upwards:
        // the third goes from y 338 to y 142.
        const Point corner{std::min(from.x, to.x) - towerWayMargin, std::min(from.y, to.y) - towerWayMargin};
        all.push_back({pack, "path" + std::to_string(i) + "_1", int(std::abs(to.x - from.x) + 2 * towerWayMargin),
                       int(std::abs(to.y - from.y) + 2 * towerWayMargin),
                       [=](Canvas& c) { c.moved(-corner.x, -corner.y, 0, 1, 1, [&] { steppingStones(c, from, to, true); }); }});
    }
}

void towerNode(Canvas& c, const kit::Face& look, bool highlighted, const std::function<void()>& emblem) {
    if (highlighted) c.circle(48, 48, 41).glow(paint::amber, 3, 2.5).stroke(paint::brightGold, 4);
    kit::face(c, {10, 9, 76, 76, 38}, look, kit::up);
    c.moved(22, 21, 0, 0.81, 0.81, emblem);
}

void addTowerNodes(Pictures& all, const std::string& pack) {
    constexpr const char* chapters[] = {"一", "二", "三", "四", "五", "六"};
    constexpr const char* bosses[] = {"狼", "岩", "焰", "冥", "血", "骨"};
    const kit::Lettering title{material::gold, kit::outline::brown};
    for (const bool passed : {false, true})
        for (const bool highlighted : {false, true}) {
            // The number in the name is 1 for a plain node, 2 for a highlighted one, 3 for a
            // passed one and 4 for one that is both.
            all.push_back({pack, "tz" + std::to_string(1 + 2 * passed + highlighted) + "_1", 96, 96, [=](Canvas& c) {
                               towerNode(c, passed ? kit::blueFace : kit::greyFace, highlighted,
                                         [&] { kit::sword(c, passed ? material::gold : material::iron); });
                           }});
            // Gives `huiboss` and `huiliangboss` for floors not yet passed, `boss` and `liangboss`
            // for passed ones. The chapter's number follows.
            const std::string boss = std::string{passed ? "" : "hui"} + (highlighted ? "liangboss" : "boss");
            // The closures copy `sign`, which is only a pointer. That suffices because it points
            // to a string literal, which outlives the local array.
            for (int chapter = 1; const char* sign : bosses)
                all.push_back({pack, boss + std::to_string(chapter++) + "_1", 96, 96, [=](Canvas& c) {
                                   towerNode(c, passed ? kit::redFace : kit::greyFace, highlighted, [&] {
                                       c.text(serif, 52, {32, 32}, sign);
                                       kit::carve(c, passed ? material::gold : material::red, 2, 0.7);
                                   });
                               }});
        }
    // Each word becomes a `std::string`, as two literals can't be joined with `+`. There are six
    // chapter captions but only five for floors, hence the condition.
    for (int number = 1; const std::string word : chapters) {
        all.push_back(kit::caption(pack, "zs" + std::to_string(number) + "_1", "第" + word + "章", 160, 44, title));
        if (number <= 5)
            all.push_back(kit::caption(pack, "cs" + std::to_string(number) + "_1", "第" + word + "关", 160, 44, title));
        ++number;
    }
}

// The values start at 1 and go straight into the pictures' names, such as `dabx1_1`, so their
// order must stay as it is.
enum TowerChest { chestNotEarned = 1, chestClaimable, chestClaimed };
// A chest that can be claimed keeps its colours and gets a glow behind and a spark in front. The
// other two states go on to the greying below.
void towerChest(Canvas& c, TowerChest state) {
    if (state == chestClaimable) c.circle(32, 33, 22).glow(paint::amber, 5, 2.5);
    kit::chest(c);
    if (state == chestClaimable) return spark(c, {52, 12}, 11);
    // Pulls each pixel towards the mean of its three channels but keeps its alpha, so the chest's
    // outline stays as it was. The tick comes afterwards and therefore stays green.
    c.shade([](double, double, Color under) {
        const double grey = (under.r + under.g + under.b) / 3;
        return mix(under, {grey, grey, grey, under.a}, 0.8);
    });
    if (state == chestClaimed) c.path("M 18 38 L 29 50 L 52 22").drawn(7).shadow(paint::black, 2).fill(paint::leaf);
}

// Sizes depend on the width because the star is drawn at 26 and at 32 pixels: the outer radius is
// about 12 or about 15.
void towerStar(Canvas& c, bool lit) {
    c.star(c.width / 2, c.height / 2 + 1, c.width * 0.46, c.width * 0.21, 5);
    kit::carve(c, lit ? material::gold : material::iron, 3, lit ? 0.68 : 0.5);
}

// The pole's foot at y 196 is below the banner's height of 190, so the lower edge cuts it and the
// flag seems to stand in front of the picture.
void battleFlag(Canvas& c, const Ramp& cloth) {
    c.path("M 60 196 L 104 26").drawn(5).relief(material::wood, 2);
    c.path("M 102 34 C 130 30 150 56 184 52 L 160 78 L 172 108 C 140 112 116 88 88 92 Z");
    kit::carve(c, cloth, 6);
    gem(c, {105, 23}, 6, material::gold);
}

void battleBanner(Canvas& c) {
    sky(c, battleDusk);
    ridge(c, battleDusk, {.foot = 180, .height = 100, .width = 70, .far = 0.7, .seed = 7});
    ridge(c, battleDusk, {.foot = 205, .height = 70, .width = 110, .far = 0.2, .seed = 19});
    c.moved(-14, 8, 0, 1, 1, [&] { battleFlag(c, material::red); });
    const Ramp blackCloth{{0, paint::black}, {0.55, rgb(0x24252b)}, {1, rgb(0x8b8c94)}};
    // The shift is the same as for the red flag, but inside the mirroring, so both flags stand
    // equally far from their edges.
    c.mirrored([&] { c.moved(-14, 8, 0, 1, 1, [&] { battleFlag(c, blackCloth); }); });
    rim(c, kit::whole(c, 1, 4), 2);
}

void battleMedal(Canvas& c, const Ramp& metal, int place) {
    c.star(28, 28, 26, 21, 12);
    kit::carve(c, metal, 4, 0.62);
    c.text(serif, 28, {28, 28}, std::to_string(place)).fill(kit::outline::brown);
}

Pictures trialPictures() {
    using namespace kit;
    const std::string trials = "ui_trials", battle = "ui_battlefield";
    const Lettering title{material::gold, outline::brown};
    Pictures all{
        caption(trials, "towertitle_1", "试炼塔", 128, 40, title),
        caption(trials, "failtitle_1", "挑战失败", 160, 40, title),
        caption(trials, "materialtitle_1", "材料副本", 160, 40, title),
        {trials, "towermap_1", 780, 470, towerMap, 1},
        {trials, "nodeplate_1", 100, 54, [](Canvas& c) { c.box(0, 0, 100, 54, 10).fill(faded(paint::black, 0.82)); }},
        {trials, "dxx_1", 26, 26, [](Canvas& c) { towerStar(c, true); }},
        {trials, "xxdi_1", 26, 26, [](Canvas& c) { towerStar(c, false); }},
        {trials, "xxx_1", 32, 32, [](Canvas& c) { towerStar(c, true); }},
        {trials, "xxxd_1", 32, 32, [](Canvas& c) { towerStar(c, false); }},
        {battle, "battlebanner_1", 426, 190, battleBanner},
        {battle, "kfjjpm1_1", 56, 56, [](Canvas& c) { battleMedal(c, material::gold, 1); }},
        {battle, "kfjjpm2_1", 56, 56, [](Canvas& c) { battleMedal(c, material::silver, 2); }},
        {battle, "kfjjpm3_1", 56, 56, [](Canvas& c) { battleMedal(c, material::bronze, 3); }},
        caption(battle, "kfwenzi4_1", "胜利", 280, 90, title),
        caption(battle, "kfwenzi5_1", "失败", 280, 90, {material::silver, outline::night}),
        caption(battle, "kfwenzi6_1", "平局", 280, 90, {material::blue, outline::deep}),
        {"itemicons", "itemicon_20078", 64, 64, [](Canvas& c) { potion(c, material::violet); }, 4},
        {"itemicons", "itemicon_65", 64, 64, scroll, 4},
        {"itemicons", "itemicon_20079", 64, 64, [](Canvas& c) { potion(c, material::gold); }, 4},
        {"itemicons", "itemicon_20084", 64, 64, shield, 4},
    };
    addTowerWay(all, trials);
    addTowerNodes(all, trials);
    // Both families get the same drawings under different names, six pictures in all.
    for (const TowerChest state : {chestNotEarned, chestClaimable, chestClaimed})
        for (const std::string family : {"dabx", "xbx"})
            all.push_back(
                {trials, family + std::to_string(state) + "_1", 64, 64, [state](Canvas& c) { towerChest(c, state); }, 4});
    inStates(all, trials, "turnback", 56, 56, [](Canvas& c, State s) { iconButton(c, arrow, 180, false, blueFace, s); });
    inStates(all, trials, "turnon", 56, 56, [](Canvas& c, State s) { iconButton(c, arrow, 0, false, blueFace, s); });
    for (const std::string& pack : {trials, battle})
        inStates(all, pack, "round", 56, 56, [](Canvas& c, State s) { face(c, {2, 1, 52, 52, 26}, blueFace, s); });
    return all;
}

const Painter paintsTrials{trialPictures};

}
