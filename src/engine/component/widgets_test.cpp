/*
 * Drives controls through simulated touches, mouse input and time, then checks what they report.
 * The fixture gives a test its own shown dialog, and the test fetches controls from it by id.
 * Coordinates in the touches are stage points worked out from the rects in the layout, so moving a
 * control there changes the expected numbers. Handlers append to a vector or counter, which lets a
 * test check the order and number of calls as well as the values.
 */
#include "engine/component/Amount.h"
#include "engine/component/DialogData.h"
#include "engine/component/Notch.h"
#include "engine/component/Page.h"
#include "engine/component/Q8Animation.h"
#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8JoyStick.h"
#include "engine/component/Q8SliderBar.h"
#include "engine/component/TestScreen.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// The screen is a base and the dialog a member, so the screen exists before the layout is built.
// Button 8 names the bar as its parent, which puts one control inside another.
struct Widgets : testing::Test, TestScreen {
    Q8Dialog dialog{layout(R"(
        {"id": 1, "type": "progressbar", "rect": "0,0,200,14", "bgimageurl": "bar_red_scale9", "bgimageidx": "#10,6,36,2",
         "hideshowtext": "", "maxvalue": 200},
        {"id": 2, "type": "joystick", "rect": "200,200,100,100", "joybtnimage": "thumb", "joybtnimageidx": "1,21"},
        {"id": 3, "type": "animation", "rect": "400,0,80,80", "bgimageurl": "cell", "bgimageidx": "1,4", "delay": 100},
        {"id": 4, "type": "checkbox", "rect": "400,200,200,36", "bgimageurl": "check", "bgimageidx": "1,11,21,31", "title": "a<b>"},
        {"id": 5, "type": "sliderbar", "rect": "400,400,340,40", "scrollbtnurl": "thumb", "scrollbtnidx": "1,21"},
        {"id": 6, "type": "button", "rect": "20,500,100,50"},
        {"id": 7, "type": "label", "rect": "1500,500,100,50"},
        {"id": 8, "type": "button", "rect": "0,0,60,14", "parentid": 1})")};
    Widgets() { dialog.show(); }
};

}

TEST_F(Widgets, ABarKeepsWithinItsEnds) {
    auto& bar = dialog.get<Q8ProgressBar>(1);
    EXPECT_EQ(bar.text(), "200/200");
    // Values are clamped before they are shown: 9 of 5 becomes "5/5". A maximum of 0 would divide
    // by zero, so 0 of 0 must give ratio 0 and 7 of 0 a full bar. 3e9 doesn't fit a 32-bit int.
    const struct {
        double value, maximum, ratio;
        std::string text;
    } cases[] = {{50, 200, 0.25, "50/200"}, {-1, 5, 0, "0/5"}, {9, 5, 1, "5/5"},
                 {0, 0, 0, "0/0"},          {7, 0, 1, "0/0"},  {3e9, 6e9, 0.5, "3000000000/6000000000"}};
    for (const auto& c : cases) {
        bar.setValue(c.value, c.maximum);
        EXPECT_EQ(bar.ratio(), c.ratio) << c.text;
        EXPECT_EQ(bar.text(), c.text);
    }
}

TEST_F(Widgets, ABarLeavesTheButtonsInItTheirTaps) {
    bool tapped = false;
    dialog.get<Q8Button>(8).onTap([&] { tapped = true; });
    tap(dialog.get<Q8Button>(8));
    EXPECT_TRUE(tapped);
}

TEST_F(Widgets, AJoystickComesUnderTheFingerAndPoints) {
    auto& stick = dialog.get<Q8JoyStick>(2);
    const Point from{220, 230};
    touch(Touch::began, from);
    EXPECT_EQ(stick.centreOnStage(), from);
    // Directions count clockwise in eighths from 0 for up, so right is 2 and up-left 7. Step
    // depends on the distance: 8 points give 0, 12 and 20 give 1, 30 gives 2. A finger back at the
    // centre has step 0 but keeps the last direction, 7. The last case leaves step 2 for the
    // second finger to disturb.
    const struct {
        Point way;
        int direction, step;
    } cases[] = {{{8, 0}, 2, 0},  {{12, 0}, 2, 1},    {{30, 0}, 2, 2}, {{0, -80}, 0, 2}, {{-5, -80}, 0, 2},
                 {{0, 20}, 4, 1}, {{-30, -30}, 7, 2}, {{0, 0}, 7, 0},  {{-30, 30}, 5, 2}};
    for (const auto& c : cases) {
        touch(Touch::moved, from + c.way);
        EXPECT_EQ(std::pair(stick.Direction(), stick.Step()), std::pair(c.direction, c.step)) << c.way.x << ',' << c.way.y;
    }
    touch(Touch::began, from, 1); // a second finger changes nothing
    touch(Touch::ended, from, 1);
    EXPECT_EQ(stick.Step(), 2);
}

TEST_F(Widgets, AJoystickLetsGoHoweverItsTouchEnds) {
    auto& stick = dialog.get<Q8JoyStick>(2);
    // The hit area is relative to the stick at 200,200 and so covers 43 to 213 on the stage, which
    // takes in the touch at 100,100.
    stick.hitRect = {-157, -157, 170, 170};
    const std::function<void()> endings[] = {[&] { touch(Touch::ended, {}); }, [] { Touches::getme().cancelAll(); },
                                             [&] { dialog.hide(); }};
    // Hiding the dialog comes last because nothing shows it again. After each ending the stick
    // must be back in its place with direction -1, or it would go on steering.
    for (const auto& end : endings) {
        touch(Touch::began, {100, 100});
        touch(Touch::moved, {160, 100});
        EXPECT_EQ(stick.Step(), 2);
        end();
        EXPECT_EQ(std::tuple(stick.Direction(), stick.Step(), stick.position()), std::tuple(-1, 0, Point{200, 200}));
    }
}

TEST_F(Widgets, AnAnimationShowsEveryPictureOfItsCyclesAndThenNone) {
    auto& animation = dialog.get<Q8Animation>(3);
    pass(500ms); // the animation already runs; the test starts it anew
    int stops = 0;
    animation.playOnce(false, [&] { ++stops; });
    animation.start(2);
    animation.hide();
    // Two cycles of four pictures make eight frames. A frame lasts ten times the delay of 100 ms
    // but moves on by one picture, and being hidden doesn't halt the run.
    for (const int number : {1, 2, 3, 4, 1, 2, 3, 4}) {
        EXPECT_EQ(animation.getImage().texture(), animation.atlases().find("cell_" + std::to_string(number)));
        clock.pass(1s); // even a long frame skips no picture
        frame();
    }
    EXPECT_FALSE(animation.running() || animation.getImage().texture());
    // Stopping an animation that has already ended must not call the handler a second time.
    animation.stop();
    EXPECT_EQ(stops, 1);

    // A cycle lasts 4 * 100 = 400 ms. The handler's restart adds another 400, so the animation
    // still runs at 780 ms and has ended at 800, without a third run.
    animation.playOnce(true, [&] { animation.start(); }); // a handler may start it again
    animation.start();
    pass(780ms);
    EXPECT_TRUE(animation.running());
    pass(20ms);
    EXPECT_FALSE(animation.running());
}

// The handler reads the state itself, so the list shows whether the box turned before or after the
// call. The fourth tap hits a disabled box and adds nothing; the box stays selected and shows the
// last of its four pictures.
TEST_F(Widgets, ACheckBoxHasTurnedOverWhenItsHandlersRun) {
    auto& box = dialog.get<Q8CheckBox>(4);
    std::vector<bool> seen;
    box.onTap([&] { seen.push_back(box.selected()); });
    tap(box);
    tap(box);
    tap(box);
    box.setEnabled(false);
    tap(box);
    EXPECT_THAT(seen, ElementsAre(true, false, true));
    EXPECT_EQ(dynamic_cast<Image&>(*box.children()[0]).texture(), box.atlases().find("check_31"));
    EXPECT_EQ(box.caption().length(), 4u) << "its text is no mark-up";
    box.setPlainText("<");
    EXPECT_EQ(box.caption().length(), 1u);
}

TEST_F(Widgets, ASliderFollowsTheFingerWithinItsTravel) {
    auto& slider = dialog.get<Q8SliderBar>(5); // its thumb can move by 300 points
    EXPECT_EQ(slider.text(), "100%");
    std::vector<double> told;
    slider.setRatioCallBack([&](double ratio) { told.push_back(ratio); });
    // The ratio is the finger's way from 420, the thumb's centre at the left end, over 300: (570 -
    // 420) / 300 = 0.5, and 645 gives 0.75. Beyond the right end it stays 1 and is told again; at
    // x = 0 it stops at the minimum, 0.01. The moves are at y = 100, off the slider, because only
    // x counts once it has the touch.
    touch(Touch::began, {570, 420});
    for (const float x : {900.f, 800.f, 645.f, 0.f}) touch(Touch::moved, {x, 100});
    touch(Touch::cancelled, {});
    slider.setMinValue(0);
    // A width of 40 leaves a travel of 0, which must not be divided by. The minimum is lowered
    // first so that the result can be 0.
    slider.setWidth(40); // the thumb can't move
    tap(slider);
    EXPECT_THAT(told, ElementsAre(0.5, 1, 1, 0.75, 0.01, 0));
}

// Lifting the finger adds no third call.
TEST_F(Widgets, ASlidersTapHandlersHearTheTrackAndEveryMove) {
    auto& slider = dialog.get<Q8SliderBar>(5);
    std::vector<double> seen;
    slider.onTap([&] { seen.push_back(slider.ratio()); });
    touch(Touch::began, {570, 420});
    touch(Touch::moved, {645, 420});
    touch(Touch::ended, {645, 420});
    EXPECT_THAT(seen, ElementsAre(0.5, 0.75));
}

TEST_F(Widgets, TheMouseShowsAHandOverWhatTakesTaps) {
    auto& button = dialog.get<Q8Button>(6);
    const auto pointerAt = [&](Point at) {
        window.input({.x = at.x, .y = at.y});
        frame();
        return window.pointer;
    };
    EXPECT_EQ(pointerAt({30, 510}), Pointer::hand);
    EXPECT_EQ(pointerAt({5, 100}), Pointer::arrow);
    button.setEnabled(false);
    EXPECT_EQ(pointerAt({30, 510}), Pointer::arrow);
}

TEST_F(Widgets, AnAmountIsGreenFromWhatIsNeededOn) {
    auto& label = dialog.get<Q8Label>(7);
    Amount cost{label};
    // The colour changes at equality: 4 of 5 is red with 1 missing, 5 of 5 green.
    cost.show(4, 5);
    EXPECT_EQ(std::tuple(label.text(), label.caption().format().colour, cost.missing()), std::tuple("4/5", Colour{red}, 1));
    cost.show(5, 5);
    EXPECT_EQ(label.caption().format().colour, Colour{green});
    Colour written;
    // The name used to write mark-up and the colour constant must give the same colour.
    readMarkup(cyan("a"), {}, [&](std::string_view, const TextFormat& format) { written = format.colour; });
    EXPECT_EQ(written, Colour{cyan});
}

TEST_F(Widgets, KeepClearOfTheNotchOnEitherSide) {
    // A control beside the notch is moved to x = 60, so 30 needs a shift of 30 and 61 none. It
    // counts as beside it only if it reaches past y = 165 or starts above 585: at y = 115 a height
    // of 50 just touches 165, at 116 it overlaps. One that begins off the stage or fills it stays
    // put.
    const std::pair<Rect, float> onTheLeft[] = {{{30, 100, 50, 600}, 30}, {{61, 200, 50, 50}, 0}, {{-1, 200, 50, 50}, 0},
                                                {{0, 115, 50, 50}, 0},    {{0, 116, 50, 50}, 60}, {{0, 585, 50, 50}, 0},
                                                {{0, 0, 1624, 750}, 0}};
    for (const auto& [rect, shift] : onTheLeft) EXPECT_EQ(Notch::shift(Notch::left, rect), shift) << rect.x << ',' << rect.y;

    EXPECT_EQ(Notch::shift(Notch::right, {7777, 200, 50, 50}), 0) << "it waits for its place";
    Q8Component &button = dialog.get<Q8Button>(6), &label = dialog.get<Q8Label>(7);
    Notch::getme().setSide(Notch::left);
    EXPECT_EQ(std::pair(button.x(), label.x()), std::pair(60.f, 1500.f));
    button.setY(400);
    // Changing sides takes back the old shift: the button returns to 20. The label's right edge
    // must be at most 1624 - 60 = 1564, so its x becomes 1564 - 100 = 1464.
    Notch::getme().setSide(Notch::right);
    EXPECT_EQ(std::pair(button.x(), label.x()), std::pair(20.f, 1464.f));
    dialog.setX(60);
    label.setY(400);
    EXPECT_EQ(label.x(), 1464) << "only a new x is corrected for the dialog's new place";
}

TEST_F(Widgets, ADialogsDataOutlivesItAndADamagedFileIsPassedOver) {
    const DataFolder& folder = Files::getme().data;
    // The copy in temp is looked at first. This one breaks off in the middle, so the data must
    // come from assets.
    folder.write("temp/luadatas/vip.data", asBytes("{\"a\": "));
    folder.write("assets/luadatas/vip.data", asBytes("[7]"));
    EXPECT_EQ(DialogData{"vip"}.luaData(), Json::parse("[7]"));

    EXPECT_TRUE(DialogData{"vip"}.keep(Json::parse(R"({"a": [1, "中"]})")));
    // The kept file is compact JSON in GB2312, where the character takes the two bytes D6 D0.
    EXPECT_EQ(asText(*folder.read("temp/luadatas/vip.data")), "{\"a\":[1,\"\xD6\xD0\"]}");
    DialogData next{"vip"};
    // A new object reads the kept file back. Data that differs only in "1" for 1 counts as
    // unchanged, so `keep` returns false.
    EXPECT_FALSE(next.keep(Json::parse(R"({"a": ["1", "中"]})")));
    next.deleteLuaDataFile();
    EXPECT_FALSE(folder.exists("temp/luadatas/vip.data"));
}
