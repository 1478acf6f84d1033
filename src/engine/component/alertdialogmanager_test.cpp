/*
 * Drives the alert queue with simulated taps and time, and checks which box is visible and which
 * callbacks ran. The callbacks made by note write to heard what was pressed and what was on show
 * at that moment, so an entry ending in "over nothing" proves that the box had closed first and
 * that no other had opened yet.
 */
#include "engine/component/TestScreen.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// A counter that can be reached without a capture, so the lambda that raises it stays empty and
// its question belongs to the role.
struct Requests : One<Requests, Lifetime::run> {
    int sent = 0;
};

struct Alerts : testing::Test, TestScreen {
    alertdialogmanager& alerts = alertdialogmanager::getme();
    std::vector<std::string> heard;

    std::string said() const { return alerts.shown() ? alerts.shown()->content : "nothing"; }
    void press(int button) {
        tap(alerts.dialog()->get<Q8Button>(button));
        // Without the wait, the next press in the same place would be dropped as a second tap.
        pass(doubleTapTime);
    }
    auto note(std::string what) {
        // said is called when the callback runs, not when note is.
        return [this, what] { heard.push_back(what + " over " + said()); };
    }
    // The ids of the two buttons in the box's built-in layout.
    static constexpr int yes = 6, no = 7;
};

}

TEST_F(Alerts, WaitTheirTurnAndCloseBeforeTheirCallback) {
    // The callback queues "three" while "two" is already waiting, so "two" is shown first.
    alerts.setAlertDialog({.content = "one", .oneBtnFun = [&] {
                               note("yes")();
                               alerts.setAlertDialog({.content = "three"});
                           }});
    alerts.setAlertDialog({.content = "two", .twoBtnFun = note("no")});
    alerts.setAlertDialog({.content = "two"}); // a duplicate, so it is dropped
    for (const auto& [content, button] : {std::pair{"one", yes}, {"two", no}, {"three", yes}}) {
        ASSERT_EQ(said(), content);
        press(button);
    }
    EXPECT_EQ(said(), "nothing");
    EXPECT_THAT(heard, ElementsAre("yes over nothing", "no over nothing"));
}

TEST_F(Alerts, ADoubleTapAnswersOnlyOne) {
    for (const char* question : {"one", "two", "three"}) alerts.setAlertDialog({.content = question, .oneBtnFun = note("yes")});
    const Point place = alerts.dialog()->get<Q8Button>(yes).centreOnStage();
    // The first tap answers "one". The second lands 100 ms later on the box of "two" and is
    // dropped, so "two" stays.
    for (int taps = 0; taps < 2; ++taps) tap(place), pass(100ms);
    EXPECT_EQ(said(), "two");
    pass(doubleTapTime);
    tap(place);
    EXPECT_EQ(said(), "three");
}

TEST_F(Alerts, AFloodOfMessagesIsCutOffButNoQuestionIs) {
    for (int i = 0; i < 1000; ++i) alerts.setAlertDialog({.content = std::to_string(i)});
    alerts.setAlertDialog({.content = "question", .oneBtnFun = note("yes")});
    int pressed = 0;
    // The texts all differ, so only the limit can drop them: 20 messages and the question remain,
    // which makes 21 presses.
    for (; alerts.shown(); ++pressed) press(yes);
    EXPECT_LT(pressed, 100);
    EXPECT_THAT(heard, ElementsAre("yes over nothing"));
}

TEST_F(Alerts, BackPressesTheSecondButtonOrTheOnlyOne) {
    // Its second button has a name but no callback, so going back closes this box without adding
    // to heard.
    alerts.setAlertDialog({.oneBtnFun = note("yes"), .twoBtnName = "no"});
    alerts.setAlertDialog({.oneBtnFun = note("only")});
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(Q8UIManager::shownDialogs(Layer::top).back()->back());
    EXPECT_THAT(heard, ElementsAre("only over nothing"));
}

TEST_F(Alerts, AQuestionGoesWithItsOwnerUnlessItsAnswerCapturesNothing) {
    Q8Dialog owner{layout(R"({"id": 1, "type": "button", "rect": "0,0,100,50"})")};
    owner.get<Q8Button>(1).onTap(note("through the backdrop"));
    owner.show();
    // This callback captures the fixture, so its question goes when the dialog closes. The two
    // after it capture nothing and stay until the role ends.
    owner.confirm("own", note("own"));
    for (const char* question : {"first", "second"}) owner.confirm(question, [] { ++Requests::getme().sent; });
    alerts.setAlertDialog({.content = "connection lost"});
    tap(owner.get<Q8Button>(1));
    owner.Close();
    frame();
    ASSERT_EQ(said(), "first");
    press(yes);
    // Takes "second" away unanswered, so the counter stays at 1. The message without an owner
    // survives.
    client.end(Lifetime::role);
    frame();
    EXPECT_EQ(said(), "connection lost");
    EXPECT_EQ(Requests::getme().sent, 1);
    EXPECT_THAT(heard, ElementsAre());
}

TEST_F(Alerts, ALongMessageStaysClearOfTitleAndButtons) {
    // Nine copies of a sentence of 8 characters make a text of 72.
    alerts.setAlertDialog({.content = replaceAll(std::string(9, '.'), ".", "服务器正在维护。")});
    const Q8Label& message = alerts.dialog()->get<Q8Label>(4);
    EXPECT_LE(message.gettextBounds().height, message.height() + 1);
}

TEST_F(Alerts, ACountdownPressesTheFirstButton) {
    alerts.setAlertDialog({.oneBtnFun = note("yes"), .time = 65});
    const Q8Label& message = alerts.dialog()->get<Q8Label>(4);
    EXPECT_THAT(message.text(), HasSubstr(">1分5秒 "));
    pass(5s);
    // At 60 seconds left, the part for the seconds is zero and is left out.
    EXPECT_THAT(message.text(), HasSubstr(">1分 "));
    // The last minute passes within a single frame, and the button must still be pressed exactly
    // once.
    clock.pass(60s);
    frame();
    EXPECT_THAT(heard, ElementsAre("yes over nothing"));
}
