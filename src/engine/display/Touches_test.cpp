/*
 * Tests who hears of a touch, what happens when its target is hidden or destroyed, and when a
 * press counts as a tap. The fixture puts two overlapping boxes into a dialog within a scene and
 * writes down who was told which phase. Reading this record also empties it, so each check sees
 * only what came after the previous one.
 */
#include "engine/display/Image.h"
#include "engine/display/Touches.h"
#include "engine/runtime/Scope.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

struct TouchesTest : testing::Test {
    Client client;
    Touches& touches = Touches::getme();
    Scope scope;
    Container scene, dialog;
    Box below{100, 100, {}}, above{50, 50, {}};
    std::vector<std::pair<std::string, Touch::Phase>> heard;

    TouchesTest() {
        scene.addChild(dialog);
        dialog.addChild(below);
        // Added last, so it lies over the top left quarter of `below`. Most tests touch at 10, 10,
        // where both boxes are.
        dialog.addChild(above);
        hear("below", below), hear("above", above), hear("scene", scene);
    }
    void hear(std::string who, DisplayObject& object) {
        scope.listen(object.touched, [this, who](const Touch& touch) { heard.emplace_back(who, touch.phase); });
    }
    void feed(Touch::Phase phase, Point at, int id = 1) { touches.feed(scene, id, phase, at); }
    auto told() { return std::exchange(heard, {}); }
};

TEST_F(TouchesTest, WhoGetsTheBeginningGetsTheRest) {
    feed(Touch::began, {10, 10});
    // This point is over `below`, but the touch began on `above` and stays with it.
    feed(Touch::moved, {80, 80});
    feed(Touch::ended, {500, 500});
    EXPECT_THAT(told(), ElementsAre(std::pair{"above", Touch::began}, std::pair{"scene", Touch::began},
                                    std::pair{"above", Touch::moved}, std::pair{"scene", Touch::moved},
                                    std::pair{"above", Touch::ended}, std::pair{"scene", Touch::ended}));
}

TEST_F(TouchesTest, LooksThroughWhatIsHiddenUntouchableOrClippedAway) {
    const auto hit = [&] { return scene.hit({10, 10}); };
    EXPECT_EQ(hit(), &above);
    above.touchable = false;
    EXPECT_EQ(hit(), &below);
    above.touchable = true, above.setVisible(false);
    EXPECT_EQ(hit(), &below);
    // The clip begins at 20, 20, so the point 10, 10 is cut away with all that lies there.
    dialog.clipRect = Rect{20, 20, 100, 100};
    EXPECT_EQ(hit(), nullptr);
    dialog.clipRect.reset(), dialog.touchGroup = true;
    EXPECT_EQ(hit(), &dialog);
}

TEST_F(TouchesTest, ATouchThatLosesItsTargetIsCancelled) {
    feed(Touch::began, {10, 10});
    told();
    // Hiding an ancestor is enough: the target itself is still marked visible.
    dialog.setVisible(false);
    touches.cancelLost(scene);
    EXPECT_THAT(told(), ElementsAre(std::pair{"above", Touch::cancelled}, std::pair{"scene", Touch::cancelled}));
    // The cancelled touch is no longer running, so its late end reaches nobody.
    feed(Touch::ended, {10, 10});
    EXPECT_THAT(told(), ElementsAre());

    dialog.setVisible(true);
    auto passing = std::make_unique<Box>(50, 50, Colour{});
    scene.addChild(*passing);
    feed(Touch::began, {10, 10});
    // The touch has now lost its target. The scene must still hear of the cancellation, so that it
    // doesn't wait for an end.
    passing.reset();
    told();
    touches.cancelLost(scene);
    EXPECT_THAT(told(), ElementsAre(std::pair{"scene", Touch::cancelled}));
}

TEST_F(TouchesTest, AHandlerMayDestroyWhatItStandsIn) {
    auto doomed = std::make_unique<Container>();
    Box button{50, 50, {}};
    scene.addChild(*doomed);
    doomed->addChild(button);
    // The handler destroys the button's parent while the touch is on its way up through it. The
    // scene, further up, must still be told.
    scope.listen(button.touched, [&](const Touch&) { doomed.reset(); });
    feed(Touch::began, {10, 10});
    EXPECT_THAT(told(), ElementsAre(std::pair{"scene", Touch::began}));
}

TEST_F(TouchesTest, AnObjectHearsWhenTheMouseLeavesIt) {
    feed(Touch::hover, {10, 10}, 0);
    // The old object hears `left` before the new one hears `hover`.
    feed(Touch::hover, {80, 80}, 0);
    EXPECT_THAT(told(),
                ElementsAre(std::pair{"above", Touch::hover}, std::pair{"scene", Touch::hover}, std::pair{"above", Touch::left},
                            std::pair{"scene", Touch::left}, std::pair{"below", Touch::hover}, std::pair{"scene", Touch::hover}));
}

TEST_F(TouchesTest, RecognisesTaps) {
    const struct {
        Point to;
        bool inSheet, steady;
        Tap::Change end;
    } cases[] = {
        {{14, 0}, false, true, Tap::tapped},     {{15, 0}, false, true, Tap::released},
        {{60, 0}, false, false, Tap::tapped},    {{99, 0}, false, false, Tap::tapped},
        {{0, 115}, false, false, Tap::released}, {{0, -11}, true, false, Tap::released}, // a swipe up over a button is no tap
        {{-7, 7}, true, false, Tap::tapped},
    };
    for (const auto& c : cases) {
        Tap tap;
        tap.steady = c.steady;
        const Point first{10, 10};
        const auto touch = [&](Touch::Phase phase, Point at) { return Touch{1, phase, at, first, first, &below}; };
        EXPECT_EQ(tap.see(touch(Touch::began, first), below, c.inSheet), Tap::pressed);
        Tap::Change last = tap.see(touch(Touch::moved, first + c.to), below, c.inSheet);
        // If the move has already ended the press, its result is the final one.
        if (last == Tap::none) last = tap.see(touch(Touch::ended, first + c.to), below, c.inSheet);
        EXPECT_EQ(last, c.end) << c.to.x << ' ' << c.to.y;
    }
}
