/*
 * Lists the pictures for the first and the daily top-up, in two packs, and passes the listing
 * function to a Painter. The two scenes are laid out in fixed coordinates for the sizes given in
 * the list, so scene and entry must change together. Buttons and titles come from the shared kit,
 * with only colours, sizes and states chosen here.
 */
#include "kit.h"

// Pictures for the gifts to players who buy premium currency.
namespace {

void firstTopUpGround(Canvas& c) {
    // On the 900 by 520 canvas this leaves 20 at the left, right and bottom and 30 at the top,
    // which gives the shadow room outside the box.
    const Area all{20, 30, c.width - 40, c.height - 50, 18};
    c.box(all)
        .shadow(paint::black, 12, 0, 5)
        .fill(Paint::around({620, 180}, 720, {{0, rgb(0xc8402a)}, {0.45, rgb(0x7c1a18)}, {1, rgb(0x2c0a0b)}}));
    c.box(all).inside([&] {
        c.star(140, 260, 340, 130, 18)
            .fill(Paint::around({140, 260}, 340, {{0, faded(paint::cream, 0.4)}, {1, faded(paint::amber, 0)}}));
        c.layer(0.25, [&] {
            for (const Point at : {Point{740, 90}, {330, 470}, {800, 440}, {560, 70}}) cloud(c, at, 46);
        });
    });
    rim(c, all, 5);
    inCorners(c, [&] { fretCorner(c, 32, 42, 34); });
    // At 3.1 the chest is about 198 wide and ends near x 232, just short of the dark panel that
    // starts at 250.
    c.moved(34, 170, 0, 3.1, 3.1, [&] { kit::chest(c); });
    for (const Point at : {Point{60, 150}, {236, 190}, {210, 130}}) spark(c, at, 16, paint::brightGold);
    c.box(250, 250, 606, 110, 10).fill(faded(paint::black, 0.28)).stroke(faded(paint::brightGold, 0.5), 1.5);
}

void dailyTopUpScene(Canvas& c) {
    const Area all = kit::whole(c, 1, 8);
    c.box(all).fill(Paint::line({0, 0}, {c.width, 0}, {{0, rgb(0x8a2c1c)}, {0.5, rgb(0x4d1512)}, {1, paint::night}}));
    c.box(all).inside([&] {
        c.star(150, 60, 190, 70, 14)
            .fill(Paint::around({150, 60}, 190, {{0, faded(paint::cream, 0.35)}, {1, faded(paint::amber, 0)}}));
        const Point ingots[] = {{60, 20}, {180, 24}, {118, 6}};
        // At 1.3 an ingot is about 83 wide, so the middle one, from 118 to 201, overlaps both
        // neighbours. It stands last in the array to lie on top.
        for (const Point at : ingots) c.moved(at.x, at.y, 0, 1.3, 1.3, [&] { kit::ingot(c); });
    });
    rim(c, all, 2, material::bronze);
}

Pictures topUpPictures() {
    const std::string first = "ui_firstDailyTopUp", daily = "ui_dailyTopUp";
    const kit::Lettering gilded{material::gold, kit::outline::blood};
    Pictures all{
        {first, "firstdaily_bg_1", 900, 520, firstTopUpGround},
        kit::caption(first, "firstdaily_title1_1", "首充豪礼", 500, 110, gilded),
        kit::caption(first, "firstdaily_text1_1", "任意充值，即可领取全部奖励", 480, 44, {material::paper, kit::outline::blood}),
        kit::caption(first, "anniuzi2_1", "领取奖励", 140, 44, {material::paper, kit::outline::brown}),
        kit::caption(first, "anniuzi3_1", "立即充值", 140, 44, {material::paper, kit::outline::brown}),
        kit::caption(daily, "dailytopup_title_1", "每日充值", 160, 40, {material::gold, kit::outline::brown}),
        {daily, "dailytopup_scene_1", 892, 110, dailyTopUpScene},
        {daily, "firstdaily_chargebtn_1", 140, 56, [](Canvas& c) { kit::button(c, kit::greyFace, kit::up); }},
        {daily, "firstdaily_chargebtn2_1", 140, 56, [](Canvas& c) { kit::button(c, kit::amberFace, kit::up); }},
    };
    // The daily pack has similar button names at 140 by 56; the pack keeps the two sets apart.
    kit::inStates(all, first, "firstdaily_chargebtn", 220, 72,
                  [](Canvas& c, kit::State state) { kit::button(c, kit::amberFace, state); });
    kit::inStates(all, first, "firstdaily_closebtn", 56, 56,
                  [](Canvas& c, kit::State state) { kit::iconButton(c, kit::cross, 0, true, kit::redFace, state); });
    return all;
}

const Painter paintsTopUp{topUpPictures};

}
