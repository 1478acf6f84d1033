#include "screencheck/lateAnswers.h"

#include "engine/component/Q8Tab.h"

namespace screencheck {

namespace {

constexpr Milliseconds glance = 150ms, tillAnswered = 1s;

struct NextWindow final : Q8Dialog {
    NextWindow() : Q8Dialog(TestScreen::layout(R"({"id": 1, "type": "button", "rect": "0,0,60,60"})")) {}
};

void goOnToAnother(Meeting& meeting, const std::string& control) {
    const std::set<std::string> closed = meeting.leave();
    if (closed.empty()) return; // it has no way out
    meeting.game().pass(glance);
    NextWindow next;
    next.show();
    meeting.game().tap(next.get<Q8Button>(1));
    meeting.game().pass(tillAnswered);
    const std::vector<Q8Dialog*> all = dialogsOnScreen();
    for (auto above = std::ranges::find(all, &next); above != all.end(); ++above)
        if (const std::string name{(*above)->DialogName()}; closed.contains(name))
            meeting.report.add(control, "returns", name + " lies over the window that was opened since");
}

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
    const std::string chosen = Tabs{meeting}.chosen;
    meeting.game().pass(tillAnswered);
    if (const std::string now = Tabs{meeting}.chosen; meeting.dialog() && now != chosen)
        meeting.report.add(control, "turns", chosen + " was chosen, and now " + now);
}

}

void answerLate(Meeting& meeting, const std::vector<TriedTap>& taps) {
    const auto inCopy = [](const auto& work) {
        tellFromCopy([&] {
            work();
            return ""s;
        });
    };
    inCopy([&] {
        slowDown(meeting.game());
        if (meeting.tabPath.empty() && meeting.subject.state.name.empty())
            inCopy([&] {
                meeting.step("closed before its answer");
                if (!meeting.reopen()) return;
                meeting.game().pass(glance);
                goOnToAnother(meeting, "");
            });
        for (const TriedTap& tap : taps) {
            if (!tap.sends) continue;
            for (const auto& [how, goOn] :
                 {std::pair{"the window closed", &goOnToAnother}, {"the tab left", &turnToAnotherTab}}) {
                inCopy([&] {
                    meeting.step(how + " before the answer to a tap on "s + tap.key.name);
                    tapAndAgree(meeting.game(), tap.place);
                    meeting.game().pass(glance);
                    goOn(meeting, tap.key.name);
                });
            }
        }
    });
}

}
