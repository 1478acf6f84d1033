#include "screencheck/loss.h"

#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Q8ProgressBar.h"
#include "server/Visitor.h"

namespace screencheck {

namespace {

constexpr Milliseconds theWayBack = 8s;

// What a control shows, in words, and the control that it lies in.
struct Look {
    std::string words, host;
    bool operator==(const Look&) const = default;
};
using Looks = std::map<std::string, Look>; // by the control's name and its place among those of that name

std::string wordsFor(const Q8Component& control) {
    std::string words{control.qualifiedName()};
    if (!control.skin().name.empty()) words += ' ' + control.skin().name;
    if (!control.enabled()) words += ", disabled";
    if (const auto* bar = dynamic_cast<const Q8ProgressBar*>(&control))
        words += formatText(" %d/%d", bar->value(), bar->maxValue());
    if (const auto* box = dynamic_cast<const Q8CheckBox*>(&control); box && box->selected()) words += ", ticked";
    if (const auto* button = dynamic_cast<const Q8Button*>(&control)) {
        if (!button->frontName().empty()) words += ' ' + button->frontName();
        if (button->selected()) words += ", selected";
    }
    return words;
}

Looks looksOf(const Meeting& meeting) {
    Looks looks;
    std::map<std::string, int> counts;
    std::map<const Q8Component*, std::string> keys;
    for (DisplayObject* top : meeting.shown()) {
        for (const Shown& shown : shownObjects(*top)) {
            if (!shown.control || isMeant(shown.control, "lost")) continue;
            std::string& key = keys[shown.control];
            if (&shown.object == shown.control) {
                const std::string name = nameOf(shown.control);
                key = formatText("%s %d", name, counts[name]++);
                looks[key] = {wordsFor(*shown.control), keys[shown.control->host()]};
            } else if (const auto* text = dynamic_cast<const TextField*>(&shown.object)) {
                looks[key].words += ' ' + excerpt(text->shownText(), 40);
            }
        }
    }
    for (const Q8Dialog* other : dialogsOnScreen())
        looks.try_emplace(nameOf(other) + " 0", Look{"a dialog"}); // of other features
    return looks;
}

// How it looks after that, in a copy of this process. This one stays at its moment. Nothing, if `act` can't be done.
Looks looksAfter(const std::function<bool()>& act, const Meeting& meeting) {
    const std::string told = tellFromCopy([&] {
        if (!act()) return ""s;
        std::string lines;
        for (const auto& [key, look] : looksOf(meeting)) lines += key + '\t' + look.host + '\t' + look.words + '\n';
        return lines;
    });
    Looks looks;
    for (const std::string_view line : splitText(told, '\n')) {
        const Fields<'\t'> fields{line};
        if (fields.size() > 1) looks[fields[0]] = {fields.from(2), fields[1]};
    }
    return looks;
}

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

// A terse server tells again only what a client may forget.
void breakLine(TestClient& game, bool terse) {
    game.realm().scenario.terse = terse;
    for (const Visitor* visitor : game.realm().visitors) visitor->role.wasCutOff = true;
    game.socket.hangUp();
}

// What time alone changes, a countdown for instance, may read anything as long as it is there.
void compare(const Looks& before, const Looks& undisturbed, const Looks& back, Report& report) {
    const std::string nothing = "nothing";
    const auto wordsIn = [&](const Looks& looks, const std::string& key) {
        const auto found = looks.find(key);
        return found == looks.end() ? nothing : found->second.words;
    };
    Looks all = before;
    all.insert(back.begin(), back.end());
    for (const auto& [key, look] : all) {
        const std::string first = wordsIn(before, key), expected = wordsIn(undisturbed, key), now = wordsIn(back, key);
        const bool runs = first != expected;
        const bool differs = runs ? now == nothing && first != nothing && expected != nothing : now != first;
        const bool isOutermost = look.host.empty() || (undisturbed.contains(look.host) && back.contains(look.host));
        if (differs && isOutermost) report.add(key.substr(0, key.find(' ')), "lost", first + ", now " + now);
    }
}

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
            if (back != before) compare(before, looksAfter(undisturbed, meeting), back, meeting.report);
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
        compare(usual, looksOnceOpen(reopen, theWayBack), back, meeting.report);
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

}
