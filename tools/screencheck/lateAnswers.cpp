/*
 * Goes on to something else before the server has answered, and checks that the late answer
 * doesn't drag the player back. `answerLate` slows the line down, then taps what sends a request
 * and either closes the window or turns to another tab. A closed dialog that appears again is
 * reported as "returns", a changed tab as "turns".
 */
#include "screencheck/lateAnswers.h"

#include "engine/component/Q8Tab.h"
#include "game/script/orders.h"

namespace screencheck {

namespace {

constexpr Milliseconds glance = 150ms, tillAnswered = 1s, tillAllIsAnswered = 2s;

constexpr Exception mayTurn[] = {{"hongbao1#11", "a red packet that has been grabbed leads to the list of all"}};

// A window with a single button, so that the player has something else open, and something to tap,
// when the late answer arrives.
struct NextWindow final : Q8Dialog {
    NextWindow() : Q8Dialog(TestScreen::layout(R"({"id": 1, "type": "button", "rect": "0,0,60,60"})")) {}
};

void goOnToAnother(Meeting& meeting, const std::string& control) {
    // These names are the yardstick below: a dialog that the answer opens for the first time isn't
    // a return.
    const std::set<std::string> closed = meeting.leave();
    if (closed.empty()) return; // the player can't close it
    meeting.game().pass(glance);
    NextWindow next;
    ask("SuiShengShangDian"); // most windows ask for something when they open
    next.show();
    meeting.game().tap(next.get<Q8Button>(1));
    meeting.game().pass(tillAllIsAnswered);
    // `next` is still open here, as it lives until the end of the function.
    for (const Q8Dialog* each : dialogsOnScreen())
        if (const std::string name{each->DialogName()}; closed.contains(name)) meeting.report.add(control, "returns", name);
}

// A snapshot of the tab buttons. With two rows of tabs `chosen` may read "a + b", and `other` is
// the first button that isn't selected. Without a dialog both stay empty.
struct Tabs {
    explicit Tabs(const Meeting& meeting) {
        if (!meeting.dialog()) return;
        for (const auto& [key, control] : tappableControls(*meeting.dialog())) {
            const auto* button = dynamic_cast<const Q8TabButton*>(control);
            if (!button) continue;
            if (button->selected()) chosen += (chosen.empty() ? "" : " + ") + key.name;
            else if (!other) other = key;
        }
    }
    std::string chosen;
    std::optional<ControlKey> other;
};

void turnToAnotherTab(Meeting& meeting, const std::string& control) {
    const std::optional<ControlKey> other = Tabs{meeting}.other;
    if (!other || !meeting.pressTab(*other)) return;
    // Read after the press, so the player's own turn is in it and a later difference comes from
    // what arrived since.
    const std::string chosen = Tabs{meeting}.chosen;
    meeting.game().pass(tillAnswered);
    // A dialog that has closed meanwhile has no tabs, which isn't a turn.
    if (const std::string now = Tabs{meeting}.chosen; meeting.dialog() && now != chosen && !isAmong(mayTurn, control))
        meeting.report.add(control, "turns", chosen + " was chosen, and now " + now);
}

}

void answerLate(Meeting& meeting, const std::vector<TriedTap>& taps) {
    const auto inCopy = [&](const std::string& what, const auto& work) {
        tellFromCopy([&] {
            meeting.step(what);
            work();
            return ""s;
        });
    };
    inCopy("over a slow connection", [&] {
        slowDown(meeting.game());
        if (meeting.tabPath.empty() && meeting.subject.state.name.empty())
            inCopy("closed before its answer", [&] {
                if (!meeting.reopen()) return;
                meeting.game().pass(glance);
                goOnToAnother(meeting, "");
            });
        // Found out once before the taps, as they run in copies of this same state.
        const bool hasTabs = Tabs{meeting}.other.has_value();
        for (const TriedTap& tap : taps) {
            // A tap that sends nothing has no answer that could come late.
            if (!tap.sends) continue;
            const auto tapAndGoOn = [&](const std::string& how, const auto& goOn) {
                inCopy(how + " before the answer to a tap on " + tap.key.name, [&] {
                    // The wait after the tap must stay shorter than the line's delay, or the
                    // answer would be there before the player goes on.
                    tapAndAgree(meeting.game(), tap.place);
                    meeting.game().pass(glance);
                    goOn(meeting, tap.key.name);
                });
            };
            tapAndGoOn("the window closed", goOnToAnother);
            if (hasTabs) tapAndGoOn("the tab left", turnToAnotherTab);
        }
    });
}

}
