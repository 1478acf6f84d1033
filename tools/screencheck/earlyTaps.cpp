/*
 * Opens a dialog while the server's answers are held back, taps its controls and judges what they
 * order or say. `tapEach` does this twice: for the whole dialog, and for the last tab of the path
 * with the earlier answers already in. Each tap runs in its own `tellFromCopy`, and a notice is
 * compared with the one that the same tap gives after the answers.
 */
#include "screencheck/earlyTaps.h"

#include "game/script/notice.h"
#include "screencheck/looks.h"
#include "screencheck/taps.h"
#include "server/Realm.h"

namespace screencheck {

namespace {

// Looked up with the order alone, after the word "orders " has been cut off.
constexpr Exception mayGoOutEarly[] = {
    {"31/9 ", "takes the player's own profit out of the market"},
    {"31/10 ", "takes the player's own ware out of the market"},
    {"40/1 ", "founds a team"},
    {"42/22 ", "leaves the guild, after a question"},
    {"BZ_DuiHuanSys", "its price stands in a table of the client"},
    {"GuildExpandPre", "asks for the price"},
    {"GuildShareGet", "a reward"},
    {"SYT_Enter", "a place that costs nothing"},
    {"activeBloodJade", "the first step of a treasure is a gift"},
    {"activeDragonSoul", "the first step of a treasure is a gift"},
    {"activeMedal", "the first medal is a gift"},
    {"activeOfficialSeal", "the first step of a treasure is a gift"},
    {"activePlayerWing", "the first wing is a gift"},
    {"shuxingxitong_huoqukeshengji", "a question of a window that closes"},
    {"xfxmove", "a journey"},
};

}

void tapBeforeAnswers(Meeting& meeting) {
    if (!meeting.subject.state.name.empty()) return; // `reopen` can't reach every named state
    TestClient& game = meeting.game();
    // Ends the hold and gives the dialog a second to take in the data. It serves both to compare
    // looks and to get the reply of an informed tap.
    const auto answer = [&] {
        meeting.holdAnswers(false);
        meeting.settle();
        game.pass(1s);
        return true;
    };
    constexpr std::string_view orders = "orders ";
    const auto replyTo = [&](const Tap& tap, bool isAnswered) {
        return tellFromCopy([&] {
            if (isAnswered) answer();
            // `before` is initialised first, so it holds the notice from before the tap that
            // `orderBy` makes.
            const std::string before = shownNotice(), order = orderBy(game, tap.place);
            if (!order.empty()) return std::string{orders} + order;
            return shownNotice() == before ? ""s : "says " + shownNotice();
        });
    };
    const auto tapEach = [&](const std::string& when, const std::function<bool()>& open) {
        tellFromCopy([&] {
            meeting.step(when);
            game.realm().scenario.delayBy(unevenLine);
            if (!open() || !meeting.dialog()) return ""s;
            game.pass(1s);
            // A dialog that looks the same with and without its answers keeps the player in no
            // doubt, so its taps aren't early.
            if (looksAfter(answer, meeting) == looksOf(meeting)) return ""s; // the answers change nothing in the dialog
            for (const Tap& tap : tapsInReach(meeting)) {
                meeting.step(when + ", a tap on " + tap.key.name);
                const std::string reply = replyTo(tap, false);
                // An order is a fault unless the table excuses it. A notice is one only if the
                // same tap says something else, or nothing, once the answers are in: "not enough
                // gold" before and after is fine.
                const bool isFault = reply.starts_with(orders) ? !isAmong(mayGoOutEarly, reply.substr(orders.size()))
                                                               : !reply.empty() && reply != replyTo(tap, true);
                if (isFault) meeting.report.add(tap.key.name, "early", reply);
            }
            return ""s;
        });
    };
    tapEach("before any answer", [&] {
        // The hold must begin before the dialog opens, or the answer to its first request could
        // slip through.
        meeting.holdAnswers(true);
        return meeting.reopen();
    });
    if (meeting.tabPath.empty()) return;
    // Only the tab's answer is held back: the tab buttons may need the earlier answers.
    tapEach("before the tab's answer", [&] {
        const ControlKey tab = meeting.tabPath.back();
        // Without its last step the path leads `reopen` to the place where the tab can be pressed.
        // The step is put back before the result is looked at, so the path stays whole even on
        // failure.
        meeting.tabPath.pop_back();
        const bool isOpen = meeting.reopen();
        meeting.tabPath.push_back(tab);
        game.pass(1s);
        meeting.holdAnswers(true);
        // Drops the requests made by opening, so the check below sees those of the tab alone.
        takeSent(game);
        return isOpen && meeting.pressTab(tab) && !takeSent(game).empty(); // without a request there is no answer
    });
}

}
