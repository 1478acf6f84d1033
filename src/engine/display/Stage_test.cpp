/*
 * Checks how a stage passes on input, when it draws again and what a moving frame costs, using a
 * box under UIRoot whose touches are recorded. Touch reports given to the window reach the box
 * without a frame in between, while the pointer's shape and the drawing are checked after time has
 * passed.
 */
#include "allocations.h"
#include "engine/display/AssetManager.h"
#include "engine/display/Glyphs.h"
#include "engine/display/Image.h"
#include "engine/display/TestStage.h"
#include "engine/display/TextField.h"

#include <gmock/gmock.h>

namespace {

struct Staged : testing::Test, TestStage {
    Box box{100, 100, Colour{}};
    std::vector<Touch> heard;
    // Declared last and so destroyed first, while `box` and `heard`, which its listener uses,
    // still exist.
    Scope scope;
    Staged() {
        stage.UIRoot.addChild(box);
        scope.listen(box.touched, [this](const Touch& touch) { heard.push_back(touch); });
    }
};

}

TEST_F(Staged, TouchesOfTheWindowArriveInStagePointsAndNotThroughTheBars) {
    window.resize(3000, 1536); // twice the size, and bars of 134 pixels
    // The box now reaches under the left bar: pixel 130 would be point (130 - 134) / 2 = -2, which
    // lies inside it, so only the bar can keep that touch away.
    box.setX(-50);
    window.input({.phase = TouchReport::began, .x = 130, .y = 20});
    window.input({.phase = TouchReport::ended, .x = 130, .y = 20});
    EXPECT_TRUE(heard.empty());

    window.input({.phase = TouchReport::began, .x = 175, .y = 21});
    // A touch that began on the stage continues over the bar, with a negative x: (100 - 134) / 2 =
    // -17.
    window.input({.phase = TouchReport::moved, .x = 100, .y = 21});
    window.focus(false);
    ASSERT_EQ(heard.size(), 3u);
    EXPECT_EQ(heard[0].now, (Point{20, 10}));
    EXPECT_EQ(heard[1].now, (Point{-17, 10}));
    EXPECT_EQ(heard[2].phase, Touch::cancelled);
}

TEST_F(Staged, FingersKeepApartWhateverTheDeviceCallsThem) {
    // The low 32 bits of all three are 0, so cutting them to an int would merge the fingers.
    const std::int64_t a = 1ll << 40, b = 2ll << 40, c = 0;
    using enum TouchReport::Phase;
    for (const auto& [id, phase] : {std::pair{a, began}, {b, began}, {a, ended}, {c, began}, {b, ended}, {c, ended}})
        window.input({.id = id, .phase = phase, .x = 5, .y = 5});
    std::vector<int> ids;
    for (const Touch& touch : heard) ids.push_back(touch.id);
    // The third finger gets 1 again, because the first has been lifted by then, while 2 is still
    // down.
    EXPECT_THAT(ids, testing::ElementsAre(1, 2, 1, 1, 2, 1));
}

TEST_F(Staged, ThePointerIsAHandOverWhatAsksForOne) {
    stage.UIRoot.useHandCursor = true;
    for (const auto& [x, shape] : {std::pair{5.f, Pointer::hand}, {500.f, Pointer::arrow}}) {
        window.input({.x = x, .y = 5});
        frame();
        EXPECT_EQ(window.pointer, shape);
    }
}

TEST_F(Staged, WhatTheWindowShowsAlreadyIsNotDrawnAgain) {
    const auto isDrawn = [&] { return clock.pass(frameTime), stage.drawChanges(); };
    // The first drawing is due in any case and must not count for the first reason.
    isDrawn();
    EXPECT_FALSE(isDrawn());
    const std::pair<const char*, std::function<void()>> reasons[] = {
        {"something moves", [&] { box.setX(1); }},
        {"something goes", [&] { box.setVisible(false); }},
        {"a page is uploaded to", [] { TextureAtlas::make(8, 8, {}); }},
        {"the graphics are new", [&] { client.put(std::make_unique<Graphics>()); }},
        {"the window has another size", [&] { window.resize(1000, 700); }},
        {"the window was covered", [&] { window.uncovered(); }},
        {"the player comes back", [&] { window.focus(true); }},
        {"a second has passed", [&] { clock.pass(1s); }},
    };
    for (const auto& [reason, happens] : reasons) {
        happens();
        EXPECT_TRUE(isDrawn()) << reason;
        EXPECT_FALSE(isDrawn()) << "after " << reason;
    }
}

TEST_F(Staged, TheBudgetFollowsTheFramesButNoPause) {
    pass(2s);
    clock.pass(5s);
    // The one frame after the gap of five seconds must leave the average exactly as it was.
    frame();
    EXPECT_EQ(stage.averageFrameTime, frameTime);
}

TEST_F(Staged, AFrameThatOnlyMovesThingsAllocatesNothing) {
    ASSERT_TRUE(Glyphs::getme().usable());
    Image image{AssetManager::getme().loadUIVmpk("ui_base").texture()};
    TextField name;
    name.setText("过客 Wanderer");
    name.setOutline(Q8Filter::nameNativeFilter);
    stage.gamemap.addChild(image);
    stage.gamemap.addChild(name);
    scope.everyFrame([&](int count) {
        image.setPosition(float(count) * -3.3f, 7);
        name.setPosition(float(count) * 1.7f, 100);
        stage.gamemap.sortChildren([](const DisplayObject& a, const DisplayObject& b) { return a.x() > b.x(); });
    });
    // The first frames may fill caches; that they allocate also shows that the counter works.
    EXPECT_GT(allocationsOf([&] { pass(100ms); }), 0u);
    EXPECT_EQ(allocationsOf([&] { pass(1s); }), 0u);
    // Ten letters besides the blank, each with its outline, make 20 quads, so something else must
    // have been drawn too.
    EXPECT_GT(stage.quadsDrawn(), 20u);
}
