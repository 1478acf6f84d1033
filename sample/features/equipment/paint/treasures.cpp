/*
 * Paints the pictures of four treasures: large stages, item icons, names, numerals, digits and
 * success frames. Each shape function draws on a 64 x 64 grid and takes its metal from the caller,
 * so one drawing serves both the enlarged gold stage and four icons in different metals.
 * treasurePictures gathers names, sizes and drawing functions in one list for the Painter at the
 * end. The drawing functions are stored in that list and can outlive the loops that make them, so
 * they copy loop values or refer to the static table of looks.
 */
#include "kit.h"

#include <sstream>

namespace {

const char* const treasurePack = "ui_treasureSystem";

// The four treasures, 64 x 64. `metal` shows the stage.

void bloodJadeShape(Canvas& c, const Ramp& metal) {
    // kit::carve gets no path of its own but works on the one just laid on the canvas, so each
    // path must stay directly before its carve. The red drop lies over the metal one and leaves a
    // border of it: 12 to 52 across outside, 16 to 48 inside.
    c.circle(32, 8, 4).drawn(2);
    kit::carve(c, metal, 1);
    c.path("M 32 10 C 40 22 52 30 52 42 C 52 54 42 61 32 61 C 22 61 12 54 12 42 C 12 30 24 22 32 10 Z");
    kit::carve(c, metal, 2);
    c.path("M 32 17 C 38 26 48 32 48 42 C 48 51 40 57 32 57 C 24 57 16 51 16 42 C 16 32 26 26 32 17 Z");
    kit::carve(c, material::red, 7, 0.5);
    cloud(c, {32, 43}, 9, metal);
    spark(c, {24, 34}, 5);
}

void shieldShape(Canvas& c, const Ramp& metal) {
    c.path("M 32 4 C 40 9 48 11 56 11 C 57 36 49 52 32 61 C 15 52 7 36 8 11 C 16 11 24 9 32 4 Z");
    kit::carve(c, metal, 2.5);
    c.path("M 32 10 C 38 13 45 15 51 16 C 51 35 45 48 32 55 C 19 48 13 35 13 16 C 19 15 26 13 32 10 Z");
    kit::carve(c, material::blue, 5, 0.36);
    c.star(32, 31, 17, 6, 4);
    kit::carve(c, metal, 2);
    gem(c, {32, 31}, 5, material::red);
}

void sealShape(Canvas& c, const Ramp& metal) {
    // The circle is cut out of the handle, so both outlines must be laid before the one carve. The
    // handle ends at 30, one unit below the top of the body, which hides the joint.
    c.path("M 20 30 C 16 16 24 6 32 6 C 40 6 48 16 44 30 Z").circle(32, 19, 5).cut();
    kit::carve(c, metal, 3);
    c.box(9, 29, 46, 27, 3);
    kit::carve(c, material::jade, 3, 0.45);
    // Both bands share one carve. They reach 2 units past the body on either side: 7 to 57 against
    // 9 to 55.
    c.box(7, 27, 50, 5, 2).box(7, 54, 50, 6, 2);
    kit::carve(c, metal, 1.5);
    c.text(serif, 17, {32, 43}, "敕令").shadow(paint::black, 1, 0, 0.5).fill(paint::cream);
}

void dragonSoulShape(Canvas& c, const Ramp& metal) {
    c.circle(32, 30, 20).glow(paint::violet, 3, 1).relief(material::violet, 10, 0.48);
    c.text(serif, 24, {32, 29}, "龙").glow(faded(paint::snow, 0.6), 1.5).fill(paint::cream);
    // One claw is drawn from the middle axis outwards; the factor -1 mirrors it to the left of x =
    // 32.
    for (const double side : {-1, 1})
        c.moved(32, 0, 0, side, 1, [&] {
            c.path("M 0 53 C 14 53 26 42 22 20 C 34 36 26 56 9 58 L 14 62 L 0 62 Z");
            kit::carve(c, metal, 2);
        });
}

struct TreasureLook {
    void (*shape)(Canvas&, const Ramp&);
    Color light;
    int firstIcon;
};
// The order gives the tab numbers, not the item numbers: the seal is third and gets
// treasurestage3_1, although its icons begin at 124001. Each firstIcon starts a run of four.
const TreasureLook treasureLooks[] = {{bloodJadeShape, paint::cinnabar, 121001},
                                      {shieldShape, paint::azure, 122001},
                                      {sealShape, paint::jade, 124001},
                                      {dragonSoulShape, paint::violet, 123001}};

void treasureStage(Canvas& c, const TreasureLook& look) {
    constexpr double size = 3.1;
    const Point centre{c.width / 2, 216};
    const Area whole = kit::whole(c, 1, 8);
    c.box(whole).fill(Paint::around(
        centre, 300, {{0, mix(paint::night, look.light, 0.6)}, {0.5, mix(paint::night, look.light, 0.2)}, {1, paint::night}}));
    c.star(centre.x, centre.y, 180, 70, 16)
        .fill(Paint::around(centre, 180, {{0, faded(paint::cream, 0.35)}, {1, faded(look.light, 0)}}));
    for (const double radius : {108, 116}) c.circle(centre.x, centre.y, radius).stroke(faded(paint::brightGold, 0.3), 1.2);
    for (const double side : {-1, 1}) c.moved(centre.x, 376, 0, side, 1, [&] { cloud(c, {100, 0}, 26); });
    // The shift puts the point (32, 33) of the shape on the centre at any size. With a width of
    // 388 it is 194 - 99.2 = 94.8 across and 216 - 102.3 = 113.7 down.
    c.moved(centre.x - 32 * size, centre.y - 33 * size, 0, size, size, [&] { look.shape(c, material::gold); });
    rim(c, whole, 2, material::bronze);
}

void treasureSuccess(Canvas& c, const char* words, int frame) {
    const Point centre{c.width / 2, c.height / 2};
    // Frames 1 to 4 give 58, 86, 114 and 142, so the last star still fits the half width of 150.
    // That frame is also drawn at half strength, which lets the burst fade out.
    const double radius = 30 + 28 * frame;
    c.layer(frame == 4 ? 0.5 : 1, [&] {
        c.star(centre.x, centre.y, radius, radius / 3, 12, frame * 8)
            .fill(Paint::around(centre, radius, {{0, paint::cream}, {1, faded(paint::amber, 0)}}));
        c.text(serif, 40 + 3 * frame, centre, words).glow(kit::outline::brown, 3, 4).relief(material::gold, 2, 0.75);
    });
}

// The names of the stages' items, as in the item table.
void addStageNames(Pictures& all) {
    // Each word of `stages` stands for one item, counted up from firstItem, so a word added or
    // removed in the middle renames the items after it. The shield has two rows because its first
    // item ends in another noun: 122001 is 玄武盾, 122002 is 黑铁护盾.
    const struct {
        int firstItem;
        const char *noun, *stages;
    } lists[] = {
        {121001, "血玉", "初级 凝露 丹砂 赤霞 绛云 朱明 炎心 凤凰 焚天 涅槃 不灭 鸿蒙"},
        {122001, "盾", "玄武"},
        {122002, "护盾", "黑铁 精钢 白银 紫金 磐石 镇岳 玄冥 天罡 不动 无极 混元"},
        {123001, "龙魂", "初级 潜渊 见田 跃波 腾云 行雨 惊雷 飞天 应龙 烛龙 祖龙 太初"},
        {124001, "官印", "校尉 都尉 中郎 偏将 裨将 镇军 征虏 骠骑 车骑 上将 元帅 武侯"},
        {125001, "官印", "司马 主簿 长史 郎中 侍郎 尚书 御史 少傅 太傅 司徒 丞相 文侯"},
        {126001, "官印", "参军 祭酒 灵台 司辰 司历 监副 监正 真人 法师 天师 国师 道侯"},
    };
    for (const auto& list : lists) {
        std::istringstream stages{list.stages};
        int item = list.firstItem;
        for (std::string stage; stages >> stage; ++item)
            all.push_back(kit::caption(treasurePack, "name" + std::to_string(item) + "_1", stage + list.noun, 200, 40,
                                       {material::gold, kit::outline::brown}));
    }
}

// The client draws a digit every 35 points, so each one must fill this width.
Picture broadDigit(const std::string& prefix, char digit, const kit::Lettering& look) {
    return {treasurePack, prefix + digit + "_1", 35, 44, [=](Canvas& c) {
                // Enlarges the digit about the middle of the picture: 17.5 * 1.6 - 10.5 is 17.5
                // again, and 22 * 1.2 - 4.4 is 22. A change of either factor needs a new shift,
                // half of what the factor exceeds 1 by.
                c.moved(-0.3 * c.width, -0.1 * c.height, 0, 1.6, 1.2, [&] { kit::word(c, {digit}, look.metal, look.edge); });
            }};
}

void addTreasureIcon(Pictures& all, int number, const std::function<void(Canvas&)>& draw) {
    all.push_back({"itemicons", "itemicon_" + std::to_string(number), 64, 64, draw, 4});
}

void shieldShard(Canvas& c, const Ramp& metal) {
    c.path("M 30 6 C 38 11 46 13 54 13 C 55 34 49 48 36 57 L 30 44 L 16 42 L 24 30 L 14 20 Z");
    kit::carve(c, metal, 5);
    gem(c, {38, 28}, 5, material::blue);
}

Pictures treasurePictures() {
    using namespace kit;
    const Lettering gilded{material::gold, outline::brown}, green{material::jade, outline::forest};
    Pictures all{
        caption(treasurePack, "treasuretitle_1", "宝物", 96, 40, gilded),
        {treasurePack, "treasurerule_1", 300, 4, [](Canvas& c) { c.box(0, 1, c.width, 1.5).fill(faded(paint::gold, 0.45)); }},
        {treasurePack, "treasurechest_1", 140, 140, [](Canvas& c) { c.moved(6, 6, 0, 2, 2, [&] { chest(c); }); }},
        {treasurePack, "treasuredrawer_1", 330, 522,
         [](Canvas& c) { c.box(whole(c, 1, 8)).fill(paint::ink).stroke(paint::bronze, 2); }},
    };
    inStates(all, treasurePack, "treasureoffer", 112, 56, [](Canvas& c, State s) { face(c, whole(c, 2, 8), blueFace, s); });
    addStageNames(all);

    for (int tab = 1; const TreasureLook& look : treasureLooks) {
        // The lambda may keep a reference to `look`, since it names an element of the static table
        // and not a loop copy.
        all.push_back({treasurePack, "treasurestage" + std::to_string(tab++) + "_1", 388, 626,
                       [&look](Canvas& c) { treasureStage(c, look); }});
        // The metals stand in the order of the item numbers: for blood jade, bronze is 121001 and
        // gold 121004. The pointer `metal` is copied into the lambda because the loop variable
        // does not last.
        for (int icon = look.firstIcon;
             const Ramp* metal : {&material::bronze, &material::iron, &material::silver, &material::gold})
            addTreasureIcon(all, icon++, [&look, metal](Canvas& c) { look.shape(c, *metal); });
    }
    // Here red takes the place of the metal.
    addTreasureIcon(all, 52, [](Canvas& c) { sealShape(c, material::red); });
    addTreasureIcon(all, 55, [](Canvas& c) { c.circle(32, 32, 19).glow(paint::violet, 4, 1).relief(material::violet, 10, 0.6); });
    addTreasureIcon(all, 111, [](Canvas& c) { shieldShard(c, material::silver); });
    addTreasureIcon(all, 112, [](Canvas& c) { shieldShard(c, material::gold); });

    // The loop variable is a std::string so that 阶 can be appended to it; the list itself holds
    // plain character pointers. The pictures run from jie1_1 to jie12_1.
    for (int stage = 1; const std::string numeral : {"一", "二", "三", "四", "五", "六", "七", "八", "九", "十", "十一", "十二"})
        all.push_back(caption(treasurePack, "jie" + std::to_string(stage++) + "_1", numeral + "阶", 120, 40, gilded));
    // A loop over the bare literal would also visit its closing null character, hence the
    // std::string.
    for (const char digit : std::string{"0123456789-"}) {
        all.push_back(broadDigit("fpNum", digit, gilded));
        all.push_back(broadDigit("lvse_", digit, green));
    }
    // The number at the end of these names is the frame, from activeSuc_1 to activeSuc_4. `shown`
    // copies a pointer to a literal, which stays valid.
    for (int frame = 1; frame <= 4; ++frame)
        for (const auto& [name, words] : {std::pair{"activeSuc_", "激活成功"}, {"upgradeSuc_", "升级成功"}})
            all.push_back({treasurePack, name + std::to_string(frame), 300, 300,
                           [frame, shown = words](Canvas& c) { treasureSuccess(c, shown, frame); }, 1});
    return all;
}

// Stands below treasureLooks so that the table is initialised first, even if the Painter calls the
// function while it is being built.
const Painter paintsTreasures{treasurePictures};

}
