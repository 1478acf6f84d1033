/*
 * Exercises controls on a test stage. A shared fixture opens one dialog built from a small JSON
 * layout, and some tests build further dialogs with layouts of their own. The tests send touches,
 * let time pass or call the controls directly, then compare positions, hit results, noted faults
 * and the words that handlers added to a shared list. That list shows the order of the calls as
 * well as their number.
 */
#include "engine/component/Q8Animation.h"
#include "engine/component/Rows.h"
#include "engine/component/TestScreen.h"
#include "engine/component/doubleTap.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct Controls : testing::Test, TestScreen {
    // The panel covers x from 100 to 501 and y from 100 to 301, so the point (490, 290) used below
    // lies on bare panel, clear of the label and the button. The odd sizes 401 and 201 make
    // centring produce half points. Ids may be numbers or strings, as the two forms of "parentid"
    // show.
    Q8Dialog dialog{layout(R"(
        {"id": 3, "type": "button", "rect": "20,20,0,0", "parentid": 1, "bgimageurl": "an1", "bgimageidx": "1,21", "title": "%s/%d"},
        {"id": 1, "type": "panel",  "rect": "100,100,401,201"},
        {"id": 2, "type": "label",  "rect": "200,20,100,20", "parentid": "1", "title": "text"},
        {"id": 4, "type": "panel",  "rect": "600,100,100,100", "visible": "1"})")};
    // These references must stay below `dialog`, because members are initialised in the order of
    // their declaration and the lookups need the finished dialog.
    Q8Panel& panel = dialog.get<Q8Panel>(1);
    Q8Label& label = dialog.get<Q8Label>(2);
    Q8Button& button = dialog.get<Q8Button>(3);
    std::vector<std::string> heard;

    Controls() { dialog.show(); }
    // The handler keeps its own copy of the word but points to the fixture's list, so it must not
    // outlive the test.
    auto note(std::string what) {
        return [this, what] { heard.push_back(what); };
    }
};

}

TEST_F(Controls, AreNestedByTheirLayout) {
    // The layout lists the button first, before its own parent too, yet the label is expected as
    // the first child.
    EXPECT_THAT(panel.children(), ElementsAre(&label, &button));
    EXPECT_FALSE(dialog.get<Q8Panel>(4).visible());
    EXPECT_GT(button.width(), 0) << "a button is as large as its picture";
    button.formatText("a", 2);
    EXPECT_EQ(button.text(), "a/2");
    EXPECT_THAT(LayoutFaults::getme().all(), ElementsAre());
}

TEST_F(Controls, MismatchesAreNotedAndStoodInFor) {
    Q8Dialog odd{layout(R"({"id": 1, "type": "panel"}, {"id": 1, "type": "label"}, {"id": 2, "type": "gadget"},
                           {"id": 3, "type": "panel", "parentid": 9}, {"id": 5, "type": "panel", "parentid": 5})")};
    odd.get<Q8Button>(1).setText("nobody sees this");
    odd.get<Q8Label>(5).hide();
    // Control 3 names a parent that doesn't exist, and control 5 names itself, so it is never
    // built. Both still need a non-null host, and a hidden one.
    for (Q8Component* placeless : {odd.find(3), static_cast<Q8Component*>(&odd.get<Q8Label>(5))})
        EXPECT_FALSE(placeless->host()->visible()) << "code moves and clips controls by their parents";
    using Fault = LayoutFaults::Fault;
    // The faults come in the order of finding: first those from building, then those from the
    // lookups. Id 5 is asked for twice but noted once.
    EXPECT_THAT(LayoutFaults::getme().all(),
                ElementsAre(Fault{"test", 1, "one", "two"}, Fault{"test", 2, "a known type", "gadget"},
                            Fault{"test", 3, "parent 9", "missing"}, Fault{"test", 1, "Q8Button", "Q8Panel"},
                            Fault{"test", 5, "Q8Label", "missing"}));
}

TEST_F(Controls, WhatTheLayoutEditorLeavesBehindIsNotBuilt) {
    constexpr auto controls =
        R"({"id": 1, "type": "tab"}, {"id": 2, "type": "panel", "parentid": 1, "contains": "1", "PId": "-1"},
                                 {"id": 3, "type": "panel", "parentid": 2, "PId": 8}, {"id": 3, "type": "label", "parentid": 2, "PId": "2"},
                                 {"id": 4, "type": "label", "PId": ""})";
    // The same entries are built with and without pages. Two of them share id 3, so an empty fault
    // list also proves that they were never both built, which would be noted as a duplicate.
    for (const bool hasPages : {true, false}) {
        const Q8Dialog odd{layout(controls, hasPages ? R"("initall": "0",)" : "")};
        EXPECT_EQ(odd.find<Q8Label>(3) != nullptr, hasPages) << "it belongs to a page";
        EXPECT_FALSE(odd.find(4));
    }
    EXPECT_THAT(LayoutFaults::getme().all(), ElementsAre());
}

TEST_F(Controls, KeepTheirPlaceInTheParent) {
    label.setSize(100, 100); // leaves 301 and 101 points free
    // Half of 301 is 150.5 and gives 151. Half of 101 is 50.5 and gives 51 for codes 4 and 9, but
    // 50 for code 8. Code 10 is no Location, so the label stays where code 9 put it.
    const std::pair<int, Point> cases[] = {{1, {0, 0}},     {2, {151, 0}}, {3, {301, 0}}, {4, {301, 51}}, {5, {301, 101}},
                                           {6, {151, 101}}, {7, {0, 101}}, {8, {0, 50}},  {9, {151, 51}}, {10, {151, 51}}};
    for (const auto& [code, place] : cases) {
        label.setLocation(code);
        EXPECT_EQ(label.position(), place) << code;
    }
    button.setWidth(101);
    button.centre();
    // (401 - 101) / 2 = 150, while y keeps the layout's 20.
    EXPECT_EQ(button.position(), (Point{150, 20}));
    panel.setSize(100, 100);
    // The label is now as large as the panel, so no room is left and its centred place is the
    // origin.
    EXPECT_EQ(label.position(), Point{});
    stage.OverUIRoot.addChild(label);
    // A new parent anchors it again. The numbers fit a stage of 1366 by 768: (1366 - 100) / 2 =
    // 633 and (768 - 100) / 2 = 334.
    EXPECT_EQ(label.position(), (Point{633, 334}));

    label.setPosition(7, 8);
    label.setSize(50, 20);
    EXPECT_EQ(label.position(), (Point{7, 8})) << "code has placed it";
    // The location code outlives setPosition, which only keeps a resize from moving the label.
    // Anchoring again centres the new size: (1366 - 50) / 2 = 658 and (768 - 20) / 2 = 374.
    label.autolocation();
    EXPECT_EQ(label.position(), (Point{658, 374}));
}

TEST_F(Controls, ATapGoesUpOnceUntilItIsStopped) {
    button.onTap(note("first"));
    button.onTap(note("second"));
    panel.onTap([this](Triggered& tap) { heard.push_back("panel " + std::to_string(tap.target.ID)); });
    // The label stops the event, so the panel adds nothing for the second tap. For the others it
    // reports the control that was tapped: 3 through the button, then 1 for itself.
    label.onTap([](Triggered& tap) { tap.stopped = true; });
    tap(button);
    tap(label);
    tap(Point{490, 290});
    EXPECT_THAT(heard, ElementsAre("first", "second", "panel 3", "panel 1"));
}

TEST_F(Controls, ATapHandlerCanBeReplacedAndRemoved) {
    panel.setOnTap(note("buy 7"));
    // This handler replaces itself and only then reads `what`, so it must stay alive until it
    // returns. Forty characters are too many for the usual inline string buffer, so the text lies
    // on the heap and an early release would show.
    panel.setOnTap([this, what = std::string(40, '8')] {
        panel.setOnTap(note("buy 9"));
        heard.push_back(what);
    });
    tap(Point{490, 290});
    tap(button);
    panel.clearOnTap();
    tap(button);
    EXPECT_EQ(stage.root.hit({490, 290}), nullptr) << "without a handler the panel lets touches through again";
    panel.setOnTap(note("closed"));
    dialog.Close();
    // Closing the dialog has silenced the panel, so even a simulated tap no longer reaches the new
    // handler.
    panel.callclick();
    EXPECT_THAT(heard, ElementsAre(std::string(40, '8'), "buy 9"));
}

TEST_F(Controls, ABackgroundTakesTouchesEvenWhenItsPictureIsMissing) {
    dialog.setSize(800, 600);
    dialog.setBgImage("not_drawn_scale9", "#16,16,28,28");
    EXPECT_EQ(stage.root.hit({790, 590}), &dialog);
    EXPECT_EQ(stage.root.hit({810, 590}), nullptr);
}

TEST_F(Controls, AnUnknownPlaceLeavesTheBadgeWhereItIs) {
    panel.showHint(Q8Component::TOP_LEFT, {5, 6});
    // 3 is one past TOP_CENTER. The badge keeps its place, and the new offset is not applied
    // either.
    panel.showHint(Q8Component::HintPlace(3), {1, 1});
    EXPECT_EQ(panel.hintPanel()->position(), (Point{5, 6}));
}

TEST_F(Controls, MadeInCodeAreFoundByIdWhileTheyExist) {
    auto made = std::make_unique<Q8Button>();
    Q8ContentPanel& table = dialog.ContentPanel();
    table.putComp(900, *made);
    EXPECT_EQ(dialog.find<Q8Button>(900), made.get());
    EXPECT_THROW(table.putComp(900, label), std::logic_error);
    // Ids from the layout are guarded like those made in code, unless the caller asks for an
    // overlay.
    EXPECT_THROW(table.putComp(3, *made), std::logic_error);
    table.putComp(3, *made, true);
    EXPECT_EQ(dialog.find(3), made.get());
    made.reset();
    // The entries for the ended button no longer count: 900 is unknown again, and 3 falls back to
    // the layout's button, which the overlay had only covered.
    EXPECT_EQ(dialog.find(900), nullptr);
    EXPECT_EQ(dialog.find(3), &button);
}

TEST_F(Controls, ACopyIsNotRunningAndNotAnchored) {
    Q8Dialog other{layout(R"({"id": 1, "type": "panel", "rect": "0,0,200,100"},
        {"id": 2, "type": "animation", "rect": "0,0,80,80", "parentid": 1, "location": 3, "bgimageurl": "cell", "bgimageidx": "4"})")};
    Row row{other.get<Q8Panel>(1)};
    auto& animation = row.get<Q8Animation>(2);
    row.setWidth(400);
    // The pattern put it at 200 - 80 = 120. If the copy were still anchored at the right, widening
    // the row to 400 would move it to 320.
    EXPECT_EQ(animation.x(), 120);
    EXPECT_FALSE(animation.running());

    Copy<Q8Animation> single{other.get<Q8Animation>(2)};
    EXPECT_EQ(std::tuple(single.running(), single.maxCount(), single.x()), std::tuple(false, 4, 120));
    EXPECT_TRUE(other.get<Q8Animation>(2).running());
}

TEST_F(Controls, ACopyOfAButtonHasItsLookButNotItsHandlers) {
    button.onTap(note("template"));
    Copy<Q8Button> copy{button};
    copy.onTap(note("copy"));
    panel.addChild(copy);
    EXPECT_EQ(std::pair(copy.text(), copy.width()), std::pair(button.text(), button.width()));
    tap(copy);
    dialog.Close();
    // The copy was made in code, but it hangs in the dialog's panel, so closing the dialog
    // silences it too.
    copy.callclick();
    EXPECT_THAT(heard, ElementsAre("copy"));
}

TEST_F(Controls, ABarePanelLetsTouchesThroughAndADisabledButtonKeepsThem) {
    EXPECT_EQ(stage.root.hit({490, 290}), nullptr);
    panel.onTap(note("panel"));
    button.onTap(note("button"));
    button.setEnabled(false);
    // Neither a disabled nor a selected button passes the tap on to the panel behind it, although
    // the panel has a handler.
    tap(button);
    button.setEnabled(true);
    button.setSelected(true);
    tap(button);
    EXPECT_THAT(heard, ElementsAre());
}

TEST_F(Controls, AButtonFollowsTheFinger) {
    button.onTap(note("tap"));
    button.setDebounce(300ms);
    const Point on = button.centreOnStage();
    touch(Touch::began, on);
    EXPECT_EQ(button.state(), Q8Button::State::down);
    // Leaving the button cancels the press for good: coming back before the finger lifts doesn't
    // make it a tap.
    touch(Touch::moved, on + Point{0, 200});
    EXPECT_EQ(button.state(), Q8Button::State::up);
    touch(Touch::moved, on);
    touch(Touch::ended, on);
    EXPECT_THAT(heard, ElementsAre());

    drag(on, {30, 0}, 2); // still a tap
    // The tap after 200 ms is dropped, being sooner than 300 ms. The next, 100 ms later, counts,
    // because the wait runs from the last accepted tap and not from the dropped one.
    pass(200ms);
    tap(button);
    pass(100ms);
    tap(button);
    EXPECT_THAT(heard, ElementsAre("tap", "tap"));
}

TEST_F(Controls, APressOutlastsAChangeOfSkin) {
    panel.onTap(note("panel"));
    panel.setBgImage("panel_scale9", "#16,16,28,28");
    touch(Touch::began, {490, 290});
    // A new skin rebuilds the pictures under the finger, so the press has to belong to the panel
    // and not to a picture.
    panel.setBgImage("panel_scale9", "#15,15,30,30");
    frame();
    touch(Touch::ended, {490, 290});
    EXPECT_THAT(heard, ElementsAre("panel"));
}

TEST_F(Controls, WhatComesOverAHeldControlCancelsItsPress) {
    button.onTap(note("button"));
    touch(Touch::began, button.centreOnStage());
    // The box opens while the finger is down. Lifting it must trigger neither the button nor the
    // box, and the later tap shows that the button still works.
    panel.confirm("sure?", note("yes"));
    frame();
    touch(Touch::ended, button.centreOnStage());
    alertdialogmanager::getme().cancel();
    EXPECT_THAT(heard, ElementsAre());
    tap(button);
    EXPECT_THAT(heard, ElementsAre("button"));
}

TEST_F(Controls, TheSecondTapOfADoubleTapIsNotForWhatCameSince) {
    Q8Panel& other = dialog.get<Q8Panel>(4);
    // The hidden panel lies exactly over the first one, so once it is shown, a tap at the same
    // place would land on it.
    other.setPosition(panel.position());
    other.setSize(panel.width(), panel.height());
    other.hide();
    panel.onTap(note("first"));
    other.onTap(note("other"));
    panel.onTap([&other] { other.show(); });
    dialog.addChild(button);
    button.setPosition(800, 100);
    tap(panel), tap(button), tap(panel); // the other thumb taps in between
    clock.pass(400ms);                   // a single frame, which hasn't shown him the other yet
    tap(panel);
    EXPECT_THAT(heard, ElementsAre("first"));
    // After this wait the tap at the same place goes to the panel that appeared.
    pass(doubleTapTime);
    tap(panel);
    EXPECT_THAT(heard, ElementsAre("first", "other"));
}

TEST_F(Controls, APressThatLostItsWayCostsNoLaterTap) {
    panel.onTap(note("panel"));
    button.onTap(note("button"));
    // The label is removed while pressed, and its finger is never lifted. The next tap comes once
    // on the panel after finger 0, once after finger 1, and once on the button, whose tap also
    // bubbles to the panel.
    for (const auto& [finger, next] : {std::pair{0, Point{490, 290}}, {1, Point{490, 290}}, {0, button.centreOnStage()}}) {
        panel.addChild(label);
        touch(Touch::began, label.centreOnStage(), finger);
        label.removeFromParent();
        frame();
        tap(next);
    }
    EXPECT_THAT(heard, ElementsAre("panel", "panel", "button", "panel"));
}

TEST_F(Controls, AGuestOutlivesTheDialogThatShowedIt) {
    Q8Dialog other{layout(R"({"id": 1, "type": "panel"})")};
    other.get<Q8Panel>(1).addChild(button);
    button.onTap(note("button"));
    // The button belongs to the first dialog's layout, so closing the dialog that borrowed it must
    // leave its handler working.
    other.Close();
    panel.addChild(button);
    tap(button);
    EXPECT_THAT(heard, ElementsAre("button"));
}

TEST_F(Controls, SkinsShowTheirStateOrTheFirst) {
    Q8Panel made; // made in code, so it uses its parent's atlases
    panel.addChild(made);
    const auto shown = [&] { return dynamic_cast<Background&>(*made.children().at(0)).single()->texture(); };
    const auto picture = [](const char* name) { return AssetManager::getme().getTextureInAtlas("ui_base", name); };
    made.setBgImage("ui_base:an1", "1,21", true);
    EXPECT_EQ(made.getImageURL(), "an1");
    EXPECT_EQ(made.width(), picture("an1_1")->framewidth);
    // State 2 stands for indices 21 to 29 and finds 21. State 1 would need 11 to 19, which this
    // skin lacks, so the first picture is shown.
    made.setShowBgType(2);
    EXPECT_EQ(shown(), picture("an1_21"));
    made.setShowBgType(1);
    EXPECT_EQ(shown(), picture("an1_1"));
    made.setBgImage("panel_scale9", "#16,16,28,28");
    made.setSize(300, 200);
    EXPECT_EQ(made.children().at(0)->bounds(), (Rect{0, 0, 300, 200}));
    made.setBgImage("");
    EXPECT_THAT(made.children(), ElementsAre());
}

TEST_F(Controls, RunningTextGrowsDownwardsAtOnce) {
    label.wrap().setText("一二三四五六七八");
    const float line = label.height();
    label.setText("一二三四五六七八九");
    // Eight characters fill one line at a width of 100, and the ninth starts a second. No frame
    // runs in between, so the height must be right as soon as the text is set.
    EXPECT_FLOAT_EQ(label.height(), 2 * line);
    EXPECT_EQ(label.width(), 100);
}

TEST_F(Controls, PanelsFadeAndFlash) {
    panel.fadeoutvisible(false);
    pass(1s);
    // At this point the panel is fully transparent but not hidden yet; that follows within the
    // next 100 ms.
    EXPECT_TRUE(panel.visible() && panel.alpha() == 0);
    pass(100ms);
    EXPECT_FALSE(panel.visible());
    panel.fadeInToOut(20ms);
    pass(200ms);
    EXPECT_TRUE(panel.visible() && panel.alpha() == 1);
    pass(300ms);
    // The alpha is back at 1 once the panel is hidden, so a plain show() makes it fully visible.
    EXPECT_TRUE(!panel.visible() && panel.alpha() == 1);
}
