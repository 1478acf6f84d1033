#include "screencheck/monkey.h"

#include "engine/runtime/log.h"
#include "game/login/LoginFlow.h"
#include "game/map/TestMap.h"
#include "game/script/orders.h"
#include "screencheck/damage.h"
#include "screencheck/taps.h"

#include <random>
#include <ranges>

namespace screencheck {

namespace {

constexpr int mostQuestions = 3;

void tapOn(TestClient& game, Q8Component& control) {
    if (isInReach(game, control)) guarded("tap", [&] { game.tap(control); });
    else control.callclick();
}

void sayYes(Meeting& meeting, const std::function<void()>& afterEach) {
    for (int asked = 0; asked < mostQuestions && alertdialogmanager::getme().dialog(); ++asked) {
        alertdialogmanager::getme().ok();
        meeting.settle();
        if (afterEach) afterEach();
    }
}

// Taps after each damaged command, because a handler may store the data and use it only later.
void sendDamaged(Meeting& meeting, const std::string& command, std::mt19937& chance) {
    for (const auto& [how, damaged] : damage(command)) {
        const std::string step = formatText("%s with %s", kindOfCommand(command), how);
        meeting.awaitMap();
        if (!meeting.restore()) return;
        meeting.step(step);
        deliver(meeting, damaged);
        if (const KeyedControls targets = targetsOf(meeting); !targets.empty()) {
            const auto& [key, control] = targets[chance() % targets.size()];
            meeting.step(step + ", then a tap on " + key.name);
            tapOn(meeting.game(), *control);
            sayYes(meeting, {});
            meeting.closeOtherDialogs();
        }
    }
    deliver(meeting, command);
}

void mistreatData(Meeting& meeting) {
    std::set<std::string> kinds;
    std::mt19937 sameEveryRun{1};
    meeting.eachTab([&] {
        for (const std::string& command : meeting.takeCommands()) {
            if (!kinds.insert(kindOfCommand(command)).second) continue;
            meeting.step(kindOfCommand(command) + " twice");
            deliver(meeting, command);
            deliver(meeting, command);
            sendDamaged(meeting, command, sameEveryRun);
        }
    });
}

// Removes the dialog in several ways, each time while it waits for an answer.
void takeAway(Meeting& meeting) {
    const auto interrupt = [&](const std::string& how, const std::function<void()>& act) {
        meeting.restore();
        meeting.step(how);
        if (Session::getme().progress() == PROG_GAME) order("Shot", meeting.subject.dialog);
        act();
        meeting.game().pass(1s);
    };
    interrupt("Back", [&] { meeting.game().key(Key::back); });
    interrupt("a map change", [&] {
        if (Session::getme().progress() != PROG_GAME) return;
        meeting.game().server.push(TestMap::record(TestMap::cave));
        TestMap::finishLoading(meeting.game());
    });
    interrupt("the end of the role", [] { LoginFlow::getme().toSelectServer(); });
    meeting.step("the end of the program");
}

}

std::string kindOfCommand(const std::string& text) {
    const ScriptCommand command{text};
    if (command[0] != "opendialog") return std::string{command[0]};
    return formatText("%s`%s", command[1], command[2].substr(0, command[2].find('+')));
}

void deliver(Meeting& meeting, const std::string& command) {
    guarded("command", [&] { LuaScript::getme().script(command); });
    meeting.game().pass(2 * TestClient::frameTime);
}

void tapEverything(Meeting& meeting, const std::string& when, const std::function<void()>& afterTap) {
    std::set<ControlKey> tapped;
    meeting.eachTab([&] {
        while (meeting.restore()) {
            const KeyedControls targets = targetsOf(meeting);
            const auto next = std::ranges::find_if(targets, [&](const auto& target) { return !tapped.contains(target.first); });
            if (next == targets.end()) return;
            tapped.insert(next->first);
            meeting.step("a tap on " + next->first.name + when);
            tapOn(meeting.game(), *next->second);
            meeting.settle();
            if (afterTap) afterTap();
            sayYes(meeting, afterTap);
            meeting.closeOtherDialogs();
        }
    });
}

void mistreat(Meeting& meeting) {
    const SampleState& state = meeting.subject.state;
    if (state.prepare || !state.wish.argument.empty()) meeting.open(); // the state may need the sample data
    meeting.holdAnswers(true);
    if (Q8Dialog* dialog = meeting.dialog()) dialog->Close();
    meeting.open();
    tapEverything(meeting, " before the data");

    meeting.step("the answers to all those taps");
    meeting.holdAnswers(false);
    meeting.settle();
    meeting.open();
    mistreatData(meeting);
    takeAway(meeting);
}

}
