#include "screencheck/loss.h"

#include "screencheck/choices.h"
#include "screencheck/looks.h"
#include "screencheck/retelling.h"
#include "server/Visitor.h"

namespace screencheck {

namespace {

constexpr Milliseconds theWayBack = 8s;

constexpr Exception mayDifferWithoutAnswer[] = {
    {"chat#10", "it follows a new line"},
    {"control#", "most orders of the HUD lead elsewhere"},
    {"guild2Dialog#38", "the sample's guilds decide only while the applicant is there"},
    {"mail#43", "the open mail stays open wherever it lies"},
    {"teammDialog#9", "who founds a team is led on to the applicants"},
};

// After a lost connection the view may show more than usual.
void dropAdditions(Looks& back, const Looks& usual) {
    std::erase_if(back, [&](const auto& each) { return !usual.contains(each.first); });
    for (auto& [key, look] : back)
        if (const Look& expected = usual.at(key); look.words.starts_with(expected.words)) look = expected;
}

// Compares only controls that existed before the tap and look the same after its answer as in a new window.
void loseAnswer(Meeting& meeting, const Tap& tap) {
    TestClient& game = meeting.game();
    const auto orderAndWait = [&](bool losesAnswer) {
        meeting.holdAnswers(losesAnswer);
        if (orderBy(game, tap.place).empty()) return false;
        game.pass(100ms);
        meeting.holdAnswers(false);
        if (losesAnswer) breakLine(game, false);
        game.pass(theWayBack);
        return meeting.dialog() != nullptr;
    };
    const auto openAnew = [&](Milliseconds later) {
        const auto act = [&] {
            if (!orderAndWait(false) || !meeting.reopen()) return false;
            game.pass(later);
            return true;
        };
        return looksAfter(act, meeting);
    };
    meeting.step("a lost connection behind a tap on " + tap.key.name);
    Looks back = looksAfter([&] { return orderAndWait(true); }, meeting);
    if (back.empty()) return;
    const Looks before = looksOf(meeting), answered = looksAfter([&] { return orderAndWait(false); }, meeting);
    if (back == answered) return;
    Looks anew = openAnew(1s);
    std::erase_if(anew, [&](const auto& each) {
        const auto found = answered.find(each.first);
        return !before.contains(each.first) || found == answered.end() || found->second != each.second;
    });
    dropAdditions(back, anew);
    if (back != anew) compare(anew, openAnew(3s), back, "lost", meeting.report, mayDifferWithoutAnswer);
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
            if (!terse && !meeting.subject.state.name.empty()) continue; // the server doesn't send such a state again
            meeting.step(terse ? "a lost connection" : "a lost connection, and everything told again");
            const Looks back = looksAfter([&] { return interrupted(terse); }, meeting);
            if (back != before)
                compare(before, looksAfter(undisturbed, meeting), back, "lost", meeting.report, mayChangeWhenTold);
        }
        return ""s;
    });
}

void openWithoutLine(Meeting& meeting) {
    if (!meeting.subject.state.name.empty()) return; // `reopen` can't reach every named state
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
        dropAdditions(back, usual);
        compare(usual, looksOnceOpen(reopen, theWayBack), back, "lost", meeting.report);
    };
    check("opened while the connection is lost", [&] {
        breakLine(game, false);
        game.pass(100ms);
        return meeting.reopen();
    });
    check("opened just before the connection is lost", [&] {
        meeting.holdAnswers(true);
        const bool isThere = meeting.reopen();
        meeting.holdAnswers(false);
        breakLine(game, false);
        return isThere;
    });
}

void loseAnswers(Meeting& meeting, const std::vector<TriedTap>& taps) {
    if (!meeting.subject.state.name.empty()) return;
    tellFromCopy([&] {
        meeting.step("opened by the player");
        if (!meeting.reopen() || !meeting.dialog()) return ""s;
        meeting.game().pass(1s);
        for (const TriedTap& tap : taps)
            if (tap.sends) loseAnswer(meeting, tap);
        return ""s;
    });
}

}
