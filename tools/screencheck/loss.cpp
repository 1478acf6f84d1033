#include "screencheck/loss.h"

#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8Edit.h"
#include "screencheck/looks.h"
#include "screencheck/taps.h"
#include "server/Visitor.h"

namespace screencheck {

namespace {

constexpr Milliseconds theWayBack = 8s;

// Choices that differ from the first ones: a tap on each box, and a digit, which is good for names and numbers, in each input.
void choose(Meeting& meeting) {
    for (const auto& [key, control] : tappableControls(*meeting.dialog())) {
        if (dynamic_cast<Q8CheckBox*>(control)) control->callclick();
        if (auto* edit = dynamic_cast<Q8Edit*>(control)) {
            edit->makeFocus();
            meeting.game().window.textTyped("7");
            edit->loseFocus();
        }
    }
    meeting.settle();
}

}

void breakLine(TestClient& game, bool terse) {
    game.realm().scenario.terse = terse;
    for (const Visitor* visitor : game.realm().visitors) visitor->role.wasCutOff = true;
    game.socket.hangUp();
}

void loseLine(Meeting& meeting, const std::function<void()>& onReturn) {
    const auto undisturbed = [&] {
        meeting.game().pass(theWayBack);
        return true;
    };
    const auto interrupted = [&](bool terse) {
        breakLine(meeting.game(), terse);
        meeting.game().pass(theWayBack);
        if (Session::getme().isReconnect) meeting.report.add("", "lost", "the client isn't back yet");
        onReturn();
        return true;
    };
    if (!meeting.dialog()) return;
    tellFromCopy([&] {
        choose(meeting);
        const Looks before = looksOf(meeting);
        for (const bool terse : {true, false}) {
            if (!terse && !meeting.subject.state.name.empty()) continue; // such a state isn't what the server tells of itself
            meeting.step(terse ? "a lost line" : "a lost line, and everything told again");
            const Looks back = looksAfter([&] { return interrupted(terse); }, meeting);
            if (back != before) compare(before, looksAfter(undisturbed, meeting), back, "lost", meeting.report);
        }
        return ""s;
    });
}

// A further state is the server's doing, and doesn't come by itself.
void openWithoutLine(Meeting& meeting) {
    if (!meeting.subject.state.name.empty()) return;
    TestClient& game = meeting.game();
    const auto looksOnceOpen = [&](const std::function<bool()>& open, Milliseconds later) {
        const auto act = [&] {
            const bool isOpen = open();
            game.pass(later);
            return isOpen;
        };
        return looksAfter(act, meeting);
    };
    const auto reopen = [&] { return meeting.reopen(); };
    const Looks usual = looksOnceOpen(reopen, 1s);
    const auto check = [&](const std::string& when, const std::function<bool()>& open) {
        meeting.step(when);
        Looks back = looksOnceOpen(open, theWayBack);
        if (back.empty() || back == usual) return;
        std::erase_if(back, [&](const auto& each) { return !usual.contains(each.first); }); // the way back may bring more
        for (auto& [key, look] : back)
            if (const Look& before = usual.at(key); look.words.starts_with(before.words)) look = before;
        compare(usual, looksOnceOpen(reopen, theWayBack), back, "lost", meeting.report);
    };
    check("opened while the line is down", [&] {
        breakLine(game, false);
        game.pass(100ms);
        return meeting.reopen();
    });
    check("opened just before the line breaks", [&] {
        meeting.holdAnswers(true);
        const bool isThere = meeting.reopen();
        meeting.holdAnswers(false);
        breakLine(game, false);
        return isThere;
    });
}

// The server has carried out an order, and its answer gets lost with the line.
void loseAnswers(Meeting& meeting) {
    if (!meeting.subject.state.name.empty() || !meeting.dialog()) return;
    TestClient& game = meeting.game();
    for (const auto& [key, control] : targetsOf(meeting)) {
        if (!isInReach(game, *control)) continue;
        const auto order = [&, place = control->centreOnStage()] {
            takeSent(game);
            meeting.holdAnswers(true);
            tapAndAgree(game, place);
            const bool isOrder = !ordersAmong(takeSent(game), game).empty();
            game.pass(100ms);
            meeting.holdAnswers(false);
            if (!isOrder || !meeting.dialog()) return false;
            breakLine(game, true);
            game.pass(theWayBack);
            return meeting.dialog() != nullptr;
        };
        const auto openAnew = [&](Milliseconds later) {
            const auto act = [&] {
                if (!order() || !meeting.reopen()) return false;
                game.pass(later);
                return true;
            };
            return looksAfter(act, meeting);
        };
        meeting.step("a lost line behind a tap on " + key.name);
        const Looks back = looksAfter(order, meeting);
        if (back.empty()) continue;
        const Looks anew = openAnew(1s);
        if (!anew.empty() && back != anew) compare(anew, openAnew(3s), back, "lost", meeting.report);
    }
}

}
