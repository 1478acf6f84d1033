/*
 * Finds the controls that a finger reaches, taps them, and sorts the messages that this sends into
 * questions, which the client would repeat on a new connection, and orders, which are the rest.
 * Trials run in copies of the process, so their changes vanish and only lines of text come back.
 * Messages are read from the socket's written bytes, and reading empties these, so whatever was
 * sent before a tap has to be taken first. Verdicts are kept by the message's text and used again
 * for later taps.
 */
#include "screencheck/taps.h"

#include "engine/network/frames.h"
#include "game/login/worldRecords.h"
#include "game/script/Questions.h"
#include "server/Realm.h"

#include <ranges>

namespace screencheck {

namespace {

constexpr int mostRows = 6; // only the first rows of a list are tapped

std::string wordsOf(const RawMessage& message) {
    if (message.id == stQuestClientDataEncoder::value) return message.as<stQuestClientDataEncoder>().str;
    const std::string_view bytes{reinterpret_cast<const char*>(message.fields.data()), message.fields.size()};
    return message.id.text() + formatText(" (%d)", std::hash<std::string_view>{}(bytes) % 10000);
}

// Remembers which requests are questions, because `openQuestions` is slow.
struct KnownRequests : One<KnownRequests, Lifetime::run> {
    std::map<std::string, bool> isQuestion;
};

// The requests that the client would send again on a new connection.
std::vector<std::string> openQuestions(TestClient& game) {
    const std::string lines = tellFromCopy([&] {
        TcpSock::getme().opened(TcpSock::Purpose::serverChange);
        // Drops what was written up to here, so that only the output of `goOut` is read below.
        takeSent(game);
        Questions::getme().goOut();
        std::string lines;
        for (const std::string& question : takeSent(game)) lines += question + '\n';
        return lines;
    });
    const std::vector<std::string_view> questions = splitText(lines, '\n');
    return {questions.begin(), questions.end()};
}

}

KeyedControls targetsOf(const Meeting& meeting) {
    KeyedControls targets;
    for (DisplayObject* top : meeting.shown()) std::ranges::copy(tappableControls(*top), std::back_inserter(targets));
    // `place` counts controls of the same name, so places 0 to 5 stay for each name, not six
    // controls in all.
    std::erase_if(targets, [](const auto& target) {
        return target.first.place >= mostRows || dynamic_cast<const Q8TabButton*>(target.second);
    });
    std::ranges::reverse(targets);
    return targets;
}

bool isInReach(TestClient& game, const Q8Component& control) {
    // The search starts at the stage's root, not at the dialog, so anything on the stage that
    // covers the middle counts.
    const DisplayObject* hit = game.stage.root.hit(control.centreOnStage());
    return hit && hit->isWithin(control);
}

std::vector<Tap> tapsInReach(Meeting& meeting) {
    std::vector<Tap> taps;
    for (const auto& [key, control] : targetsOf(meeting))
        if (isInReach(meeting.game(), *control)) taps.push_back({key, control->centreOnStage()});
    return taps;
}

std::vector<TriedTap> tryTaps(Meeting& meeting) {
    TestClient& game = meeting.game();
    // The '#' keeps the layout BAG from matching BAGS#1. Without a dialog the prefix is empty, and
    // new controls of every layout count.
    const std::string layout = meeting.dialog() ? meeting.dialog()->xmlName + '#' : "";
    const std::vector<Tap> taps = tapsInReach(meeting);
    std::set<std::string> known;
    for (const Tap& tap : taps) known.insert(tap.key.name);
    std::vector<TriedTap> tried;
    for (const Tap& tap : taps) {
        meeting.step("a tap on " + tap.key.name);
        // Each line that comes back starts with a mark: '!' for an order, '?' for a question, '+'
        // for a control that appeared. An order returns at once, so it brings no controls. A '?'
        // line sets only `sends`, a '!' line sets `orders` too.
        const std::string told = tellFromCopy([&] {
            const std::vector<std::string> sent = sentBy(game, tap.place), orders = ordersAmong(sent, game);
            std::string lines;
            for (const std::string& each : sent) lines += (std::ranges::count(orders, each) > 0 ? '!' : '?') + each + '\n';
            if (!orders.empty()) return lines;
            meeting.settle();
            game.pass(500ms);
            for (const Tap& each : tapsInReach(meeting))
                if (each.key.name.starts_with(layout) && !known.contains(each.key.name)) lines += '+' + each.key.name + '\n';
            return lines;
        });
        TriedTap& result = tried.emplace_back(TriedTap{tap, false, false, {}});
        for (const std::string_view line : splitText(told, '\n')) {
            if (line.empty()) continue;
            const std::string words{line.substr(1)};
            if (line[0] == '+') result.brings.insert(words);
            else KnownRequests::getme().isQuestion[words] = line[0] == '?';
            result.sends |= line[0] != '+';
            result.orders |= line[0] == '!';
        }
    }
    return tried;
}

void tapOnwards(Meeting& meeting, const std::vector<TriedTap>& taps, std::set<std::string>& known,
                const std::function<void(const std::string& behind, const std::vector<Tap>&)>& work) {
    for (const TriedTap& tap : taps) {
        std::set<std::string> brought = tap.brings;
        // `insert` tells whether the name is new, so a control belongs to the first tap that
        // brings it. If one tap brings x and y and the next y and z, `work` gets only z for the
        // second.
        std::erase_if(brought, [&](const std::string& name) { return !known.insert(name).second; });
        if (brought.empty()) continue;
        tellFromCopy([&] {
            meeting.step("a tap on " + tap.key.name);
            // The copy in which `tryTaps` saw these controls is gone, so the tap is repeated, with
            // the same waits.
            tapAndAgree(meeting.game(), tap.place);
            meeting.settle();
            meeting.game().pass(500ms);
            std::vector<Tap> inReach = tapsInReach(meeting);
            std::erase_if(inReach, [&](const Tap& each) { return !brought.contains(each.key.name); });
            work("after a tap on " + tap.key.name + ", ", inReach);
            return ""s;
        });
    }
}

void slowDown(TestClient& game, std::string_view line) {
    game.realm().scenario.delayBy(line);
    game.pass(2s);
}

void tapAndAgree(TestClient& game, Point place) {
    constexpr int mostQuestions = 3;
    game.tap(place);
    for (int asked = 0; asked < mostQuestions && alertdialogmanager::getme().dialog(); ++asked) {
        const Window::Hearing finger{game.window};
        alertdialogmanager::getme().ok();
    }
}

std::vector<std::string> takeSent(TestClient& game) {
    constexpr u8 ofTheLine = 1; // the group of the login and the pings
    constexpr MsgId step{2, 30};
    std::vector<std::string> sent;
    FrameCutter cutter;
    cutter.feed(std::exchange(game.socket.written, {}));
    // A box may open another one after `ok`; the limit of three ends such a chain.
    for (RawMessage message; cutter.next(message) == FrameCutter::Found::message;)
        if (message.id.cmd != ofTheLine && message.id != step) sent.push_back(wordsOf(message));
    return sent;
}

std::vector<std::string> sentBy(TestClient& game, Point place) {
    takeSent(game);
    tapAndAgree(game, place);
    return takeSent(game);
}

std::vector<std::string> ordersAmong(std::vector<std::string> sent, TestClient& game) {
    std::map<std::string, bool>& isQuestion = KnownRequests::getme().isQuestion;
    // One unknown message is enough to run the slow `openQuestions`, which then settles all
    // unknown ones. `try_emplace` keeps earlier verdicts, and afterwards `at` finds every message.
    if (std::ranges::any_of(sent, [&](const std::string& each) { return !isQuestion.contains(each); })) {
        const std::vector<std::string> questions = openQuestions(game);
        for (const std::string& each : sent) isQuestion.try_emplace(each, std::ranges::count(questions, each) > 0);
    }
    std::erase_if(sent, [&](const std::string& each) { return isQuestion.at(each); });
    return sent;
}

std::string orderBy(TestClient& game, Point place) {
    const std::vector<std::string> orders = ordersAmong(sentBy(game, place), game);
    return orders.empty() ? ""s : orders.front();
}

// Cuts at the first space or bracket, whichever comes first: "abc (57)" gives "abc". A text with
// neither stays whole.
std::string_view kindOf(std::string_view order) { return order.substr(0, order.find_first_of(" (")); }

}
