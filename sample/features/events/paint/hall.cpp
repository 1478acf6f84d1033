/*
 * Draws the reward hall: its scene and buttons, and the pictures for daily sign-in, online time,
 * login gifts and recovered activities. Each of these four parts has a function that appends to
 * the list which hallPictures starts and returns to the Painter. Icons are functions that draw on
 * a square of 64 units, so one design serves several sizes.
 */
#include "kit.h"

namespace {

// This and the lettering below must stay above the Painter, since objects of a source file are
// constructed in order.
const std::string hallPack = "ui_rewardHall";
const kit::Lettering hallGold{material::gold, kit::outline::brown};
using HallIcon = std::function<void(Canvas&)>;

// `side` is the wanted size: 120 gives a factor of 1.875.
void enlargedIcon(Canvas& c, const HallIcon& icon, double x, double y, double side) {
    c.moved(x, y, 0, side / 64, side / 64, [&] { icon(c); });
}

// Drawn small and then enlarged, so that its edges become thicker too.
void largeIcon(Canvas& c, const HallIcon& icon) {
    constexpr int scale = 4;
    Canvas small{64, 64, 2 * scale};
    icon(small);
    // Each point reads its colour from the small drawing: (200, 100) takes it from (50, 25). The
    // canvas must therefore be 256 wide, 4 times 64.
    c.shade([&](double x, double y, Color) { return small.at(x / scale, y / scale); });
}

// The border and corners follow the clouds, some of which reach over the edge.
void hallScene(Canvas& c) {
    const Area all = kit::whole(c, 1, 8);
    c.box(all).fill(Paint::around({200, 200}, 860, {{0, rgb(0x6b2418)}, {0.45, rgb(0x36131a)}, {1, paint::night}}));
    c.layer(0.22, [&] {
        for (const Point at : {Point{880, 56}, {760, 352}, {70, 350}, {930, 340}}) cloud(c, at, 44);
    });
    for (const Point at : {Point{48, 60}, {310, 44}, {940, 140}, {300, 360}}) spark(c, at, 9, paint::brightGold);
    c.box(all).stroke(paint::deepGold, 2);
    inCorners(c, [&] { fretCorner(c, 8, 8, 26); });
}

// The grid has seven columns of 118 and six rows of 53, beginning at 3 and 70. It ends at 829 and
// 388. The cell pictures in addSignInPictures have the size of one field, so change them together.
void calendarSheet(Canvas& c) {
    const Area all = kit::whole(c, 1, 8);
    c.box(all).fill(Paint::down(0, c.height, {{0, rgb(0xeedfb8)}, {1, rgb(0xd9c392)}}));
    // `inside` cuts the header to the sheet's rounded corners.
    c.box(all).inside([&] { c.box(0, 0, c.width, 64).fill(Paint::down(0, 64, kit::redFace.ground)); });
    // Only the lines between fields are drawn; the sheet's outline closes the outer ones.
    for (int column = 1; column < 7; ++column) c.box(2.5 + 118 * column, 70, 1, 318).fill(faded(paint::bronze, 0.22));
    for (int row = 1; row < 6; ++row) c.box(8, 69.5 + 53 * row, c.width - 16, 1).fill(faded(paint::bronze, 0.22));
    c.box(all).stroke(paint::deepGold, 2);
}

void signedDay(Canvas& c) {
    c.box(kit::whole(c, 3, 6)).fill(Paint::down(0, c.height, kit::redFace.ground));
    // The tick sits in the right half of the cell, leaving the left half free.
    c.path("M 72 27 L 81 36 L 98 17").stroke(paint::amber, 4);
}

void todaysCell(Canvas& c) { c.box(kit::whole(c, 3, 6)).fill(paint::brightGold).stroke(paint::cinnabar, 2); }

// The transparent margin reacts to taps too.
void hallTag(Canvas& c, const std::string& word, const kit::Face& face, double margin) {
    // The late tag is 58 by 45 with a margin of 5, so 48 by 35 of it is visible.
    c.box(kit::whole(c, margin, 5)).fill(Paint::down(0, c.height, face.ground));
    c.text(sans, 18, {c.width / 2, c.height / 2}, word).fill(paint::cream);
}

void loginStamp(Canvas& c) {
    // Moves the origin to the middle, so the box and the word are placed around (0, 0) and turn
    // together.
    c.moved(c.width / 2, c.height / 2, -14, 1, 1, [&] {
        c.box(-41, -18, 82, 36, 5).fill(faded(paint::night, 0.85)).stroke(paint::leaf, 2);
        c.text(sans, 22, {0, 0}, "已领取").fill(paint::leaf);
    });
}

// Twelve rays look the same again after 30 degrees, and four frames of 7.5 degrees make just that
// turn. Frame 1 therefore follows frame 4 without a jump; another number of rays or frames needs
// another step.
void onlineGlow(Canvas& c, int frame) {
    const Point middle{c.width / 2, c.height / 2};
    c.star(middle.x, middle.y, 74, 40, 12, frame * 7.5)
        .fill(Paint::around(middle, 74, {{0, paint::brightGold}, {1, faded(paint::amber, 0)}}));
}

void addSignInPictures(Pictures& all) {
    all.push_back({hallPack, "rewardHall_signIn_sheet_1", 832, 400, calendarSheet});
    all.push_back({hallPack, "rewardHall_signIn_cellBg1_1", 118, 53, todaysCell});
    all.push_back({hallPack, "rewardHall_signIn_cellBg2_1", 118, 53, signedDay});
    all.push_back({hallPack, "rewardHall_signIn_today_1", 46, 30, [](Canvas& c) { hallTag(c, "今天", kit::amberFace, 0); }});
    all.push_back({hallPack, "rewardHall_signIn_late_1", 58, 45, [](Canvas& c) { hallTag(c, "补签", kit::blueFace, 5); }});
    for (int digit = 0; digit <= 9; ++digit)
        all.push_back(
            kit::digits(hallPack, "rewardHall_signIn_num" + std::to_string(digit), std::to_string(digit), 30, 44, hallGold));
}

void addOnlinePictures(Pictures& all) {
    // 120 in a picture of 128 leaves a margin of 4 on each side. The taken chest reuses it at an
    // opacity of 0.4.
    const auto chest = [](Canvas& c) { enlargedIcon(c, kit::chest, 4, 4, 120); };
    all.push_back({hallPack, "rewardHall_onLine_awardBg_1", 170, 190, kit::panel});
    all.push_back({hallPack, "rewardHall_onLine_awardGrayBg_1", 170, 190, kit::inset});
    all.push_back({hallPack, "rewardHall_onLine_chest_1", 128, 128, chest});
    all.push_back({hallPack, "rewardHall_onLine_chestTaken_1", 128, 128, [=](Canvas& c) { c.layer(0.4, [&] { chest(c); }); }});
    all.push_back(kit::caption(hallPack, "rewardHall_onLine_canGet_1", "可领取", 96, 34, hallGold));
    all.push_back(kit::caption(hallPack, "rewardHall_onLine_got_1", "已领取", 96, 34, {material::jade, kit::outline::forest}));
    for (int frame = 1; frame <= 4; ++frame)
        all.push_back(
            {hallPack, "rewardHall_onLine_glow_" + std::to_string(frame), 150, 150, [=](Canvas& c) { onlineGlow(c, frame); }});
}

void addLoginPictures(Pictures& all) {
    struct Day {
        const char *name, *heading;
        HallIcon icon;
    };
    // The order is that of the login days, because the pictures are numbered by position.
    const Day days[] = {
        {"金币", "首日登录送金币", kit::coins},
        {"魂石", "次日登录送魂石", [](Canvas& c) { kit::nugget(c, material::jade, 20, 6); }},
        {"祝福油", "三日登录送神油", [](Canvas& c) { kit::potion(c, material::gold); }},
        {"挑战卷", "四日登录送宝卷", kit::scroll},
        {"羽毛", "五日登录送仙羽", [](Canvas& c) { kit::feather(c, material::blue); }},
        {"转生丹", "六日登录送灵丹", [](Canvas& c) { kit::rebirthPill(c, material::blue); }},
        {"大礼包", "七日登录送豪礼", kit::chest},
    };
    int number = 0;
    // Each day yields a small icon, a large one, a name and a heading, all ending in the same
    // number, from 1 to 7.
    for (const Day& day : days) {
        const std::string end = std::to_string(++number) + "_1";
        all.push_back({hallPack, "rewardHall_login_icon" + end, 64, 64, day.icon, 4});
        // `[=]` copies the whole Day, although `day` is a reference, so the icon survives the
        // local array.
        all.push_back({hallPack, "darewardHall_login_icon" + end, 256, 256, [=](Canvas& c) { largeIcon(c, day.icon); }});
        all.push_back(kit::caption(hallPack, "rewardHall_login_name" + end, day.name, 105, 30, hallGold));
        all.push_back(kit::caption(hallPack, "dengluzi" + end, day.heading, 420, 72, hallGold));
    }
    all.push_back({hallPack, "rewardHall_login_got_1", 93, 66, loginStamp});
    // The pressed state is the highlighted row; the other states look alike.
    kit::inStates(all, hallPack, "rewardHall_login_day", 105, 112,
                  [](Canvas& c, kit::State state) { kit::row(c, state == kit::down); });
}

void addRecoveryPictures(Pictures& all) {
    // The position decides the name: the first becomes fb1_1, the last fb6_1.
    const std::pair<const char*, HallIcon> activities[] = {
        {"日常任务", kit::scroll}, {"材料副本", [](Canvas& c) { kit::nugget(c, material::silver, 26, 4); }},
        {"个人首领", kit::helmet}, {"帮会守护", kit::shield},
        {"激情闭关", kit::book},   {"金猪副本", kit::coins}};
    int number = 0;
    // The pair is copied into the function, which runs after this array is gone.
    for (const auto& activity : activities)
        all.push_back({hallPack, "fb" + std::to_string(++number) + "_1", 488, 100, [activity](Canvas& c) {
                           kit::row(c, false);
                           enlargedIcon(c, activity.second, 18, 14, 72);
                           c.text(sans, 26, {166, 50}, activity.first).fill(paint::brightGold);
                       }});
}

Pictures hallPictures() {
    Pictures all{
        kit::caption(hallPack, "rewardHall_title_1", "福利大厅", 160, 40, hallGold),
        {hallPack, "rewardHall_scene_1", 992, 400, hallScene},
        {hallPack, "rewardHall_btn2_1", 140, 56, [](Canvas& c) { kit::button(c, kit::amberFace, kit::up); }},
    };
    // Two names for the same grey button.
    for (const char* name : {"rewardHall_btn1_1", "rewardHall_btnGray2_1"})
        all.push_back({hallPack, name, 140, 56, [](Canvas& c) { kit::button(c, kit::greyFace, kit::up); }});
    kit::inStates(all, hallPack, "rewardHall_tab", 164, 60, [](Canvas& c, kit::State state) { kit::tab(c, state, true); });
    addSignInPictures(all);
    addOnlinePictures(all);
    addLoginPictures(all);
    addRecoveryPictures(all);
    return all;
}

const Painter paintsHall{hallPictures};

}
