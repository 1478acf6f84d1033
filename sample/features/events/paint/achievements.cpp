/*
 * Draws the pictures of the achievement and medal screens, with the captions of the offline dialog
 * and a few item icons. Medals and tokens are designed on a square of 64 units and scaled for
 * other sizes, so a medal looks the same in the bag and on its large picture. achievementPictures
 * lists each picture with its pack, name, size and drawing function, and the Painter at the end
 * receives that list.
 */
#include "kit.h"

namespace {

// Keep it above the Painter: the objects of a source file are constructed in order, so the name
// exists whenever the Painter calls its function.
const std::string achievementPack = "ui_achievementTex";

// Grades run from 1 to 12; others would read past the arrays. The metal changes every three grades
// and the ribbon with each: grade 8 has 7 / 3 = 2, silver, and 7 % 3 = 1, blue.
void gradedMedal(Canvas& c, int grade) {
    const Ramp* const metals[] = {&material::bronze, &material::iron, &material::silver, &material::gold};
    const Ramp* const ribbons[] = {&material::jade, &material::blue, &material::red};
    const Ramp &metal = *metals[(grade - 1) / 3], &ribbon = *ribbons[(grade - 1) % 3];
    // The parts are painted from back to front: ribbon, bar, star, disc, gem.
    c.path("M 18 3 L 46 3 L 46 15 L 32 27 L 18 15 Z");
    kit::carve(c, ribbon, 2);
    c.box(16, 2, 32, 4, 1.5);
    kit::carve(c, metal, 1);
    // The number of points shows the grade too, from 6 for the first to 17 for the last.
    c.star(32, 39, 23, 14, 5 + grade);
    kit::carve(c, metal, 3);
    c.circle(32, 39, 12);
    kit::carve(c, metal, 2, 0.66);
    gem(c, {32, 39}, 7, ribbon);
}

// Fits a drawing of 64 units to the canvas: 150 wide gives a factor of about 2.34, and 32 wide
// gives 0.5.
void enlarged(Canvas& c, const std::function<void()>& drawIcon) { c.moved(0, 0, 0, c.width / 64, c.height / 64, drawIcon); }

// Covers the whole canvas, so it must be drawn first. The ground's light reaches 1.8 times as far
// as the rays, and the rays fade to nothing at `reach`, which leaves no visible tips.
void radiantGround(Canvas& c, Point centre, double reach, Color light) {
    c.box(kit::whole(c, 1, 8))
        .fill(Paint::around(centre, reach * 1.8,
                            {{0, mix(paint::night, light, 0.6)}, {0.5, mix(paint::night, light, 0.2)}, {1, paint::night}}));
    c.star(centre.x, centre.y, reach, reach * 0.4, 16)
        .fill(Paint::around(centre, reach, {{0, faded(paint::cream, 0.3)}, {1, faded(light, 0)}}));
}

void medalStage(Canvas& c) {
    const Point centre{c.width / 2, 226};
    radiantGround(c, centre, 170, paint::cinnabar);
    for (const double radius : {112, 120}) c.circle(centre.x, centre.y, radius).stroke(faded(paint::brightGold, 0.3), 1.2);
    c.star(centre.x, centre.y + 20, 70, 42, 6).fill(faded(paint::black, 0.25));
    // The rim comes last, so that the rays don't cover it.
    rim(c, kit::whole(c, 1, 8), 2, material::bronze);
}

// One frame of a ring that grows and fades. From frame 1 to 4 its radius goes from 70 to 130 and
// its opacity from 0.88 to 0.22, so it stays inside the canvas of 300 and is still visible at the
// end.
void medalCheer(Canvas& c, const char* words, int frame) {
    const Point centre{c.width / 2, c.height / 2};
    c.circle(centre.x, centre.y, 50 + 20 * frame).glow(paint::amber, 5).stroke(faded(paint::cream, 1.1 - 0.22 * frame), 4);
    c.text(serif, 46, centre, words).glow(kit::outline::brown, 3, 4).relief(material::gold, 2, 0.75);
}

void famePodium(Canvas& c) {
    radiantGround(c, {c.width / 2, 270}, 260, paint::azure);
    // The blocks are 224 wide with gaps of 12: they begin at 16, 252 and 488. The first place
    // stands in the middle, 40 higher than the others.
    const struct {
        double x, top;
        const Ramp& metal;
        const char* place;
    } steps[] = {
        {128, 462, material::silver, "第二名"}, {600, 462, material::bronze, "第三名"}, {364, 422, material::gold, "第一名"}};
    for (const auto& step : steps) {
        // The height is derived from the top, so that all blocks end at 556.
        const Area block{step.x - 112, step.top, 224, 556 - step.top, 6};
        ground(c, block, inkGround);
        rim(c, block, 2, step.metal);
        c.text(serif, 26, {step.x, 532}, step.place).relief(step.metal, 1.5, 0.8);
    }
    rim(c, kit::whole(c, 1, 8), 2, material::bronze);
}

// Uses coordinates of a 64 unit icon; the caller's metal alone tells the tokens apart.
void meritToken(Canvas& c, const Ramp& metal) {
    c.path("M 32 4 L 50 16 L 50 58 L 14 58 L 14 16 Z");
    kit::carve(c, metal, 3);
    c.text(serif, 26, {32, 37}, "功").shadow(paint::black, 1, 0, 0.5).fill(paint::cream);
}

Pictures achievementPictures() {
    using namespace kit;
    const std::string& pack = achievementPack;
    const Lettering gilded{material::gold, outline::brown};
    // The awaited medal is grade 1 at an opacity of 0.45. The mark and the points icon reuse
    // grades 12 and 10.
    Pictures all{
        caption(pack, "achievementtitle_1", "成就", 96, 40, gilded),
        caption(pack, "weiwancheng_1", "未完成", 120, 42, {material::silver, outline::night}),
        caption(pack, "yilingqu_1", "已领取", 120, 42, {material::jade, outline::forest}),
        {pack, "medalstage_1", 388, 436, medalStage},
        {pack, "medalawaited_1", 150, 150, [](Canvas& c) { c.layer(0.45, [&] { enlarged(c, [&] { gradedMedal(c, 1); }); }); }},
        {pack, "famepodium_1", 728, 626, famePodium},
        {pack, "achievementsheet_1", 330, 630,
         [](Canvas& c) { c.box(whole(c, 1, 8)).fill(paint::ink).stroke(paint::bronze, 2); }},
        {pack, "achievementmark_1", 72, 72, [](Canvas& c) { enlarged(c, [&] { gradedMedal(c, 12); }); }},
        {pack, "achievementpoints_1", 32, 32, [](Canvas& c) { enlarged(c, [&] { gradedMedal(c, 10); }); }},
        {pack, "achievement_cellbtn_1", 200, 68, [](Canvas& c) { tab(c, up, true); }},
        {pack, "achievement_cellbtn_21", 200, 68, [](Canvas& c) { tab(c, down, true); }},
        caption("ui_offline", "offlinetitle_1", "离线收益", 160, 40, gilded),
        caption("ui_offline", "jadetitle_1", "经验玉", 128, 40, gilded),
        {"itemicons", "itemicon_26", 64, 64, [](Canvas& c) { meritToken(c, material::bronze); }, 4},
        {"itemicons", "itemicon_84", 64, 64, [](Canvas& c) { meritToken(c, material::blue); }, 4},
        {"itemicons", "itemicon_91", 64, 64, [](Canvas& c) { meritToken(c, material::red); }, 4},
    };
    inStates(all, pack, "achievementhelp", 56, 56, [](Canvas& c, State s) { face(c, whole(c, 3, 25), blueFace, s); });
    inStates(all, pack, "medaloffer", 112, 56, [](Canvas& c, State s) { button(c, blueFace, s); });
    // The functions are called after the loop has ended, so they copy the frame's number.
    for (int frame = 1; frame <= 4; ++frame) {
        all.push_back(
            {pack, "activeSuc_" + std::to_string(frame), 300, 300, [=](Canvas& c) { medalCheer(c, "激活成功", frame); }, 1});
        all.push_back(
            {pack, "upgradeSuc_" + std::to_string(frame), 300, 300, [=](Canvas& c) { medalCheer(c, "进阶成功", frame); }, 1});
    }
    // The braces around the digit make a string of that one character.
    for (const char digit : std::string{"0123456789"})
        all.push_back(caption(pack, std::string{"awardNum"} + digit + "_1", {digit}, 18, 28, gilded));
    // Each grade gets a caption and two medals: a picture of 150 and an item icon of 64. Both use
    // the id 160000 + grade, so grade 12 is 160012.
    for (int grade = 1; grade <= 12; ++grade) {
        const std::string numerals[] = {"一", "二", "三", "四", "五", "六", "七", "八", "九", "十", "十一", "十二"};
        all.push_back(caption(pack, "jie" + std::to_string(grade) + "_1", numerals[grade - 1] + "阶", 120, 40, gilded));
        const std::string id = std::to_string(160000 + grade);
        all.push_back({pack, "medal" + id + "_1", 150, 150, [grade](Canvas& c) { enlarged(c, [&] { gradedMedal(c, grade); }); }});
        all.push_back({"itemicons", "itemicon_" + id, 64, 64, [grade](Canvas& c) { gradedMedal(c, grade); }, 4});
    }
    return all;
}

const Painter paintsAchievements{achievementPictures};

}
