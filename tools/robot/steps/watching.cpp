/*
 * Gives scripts the steps that observe the client: waiting for a condition or a value, printing,
 * noting and comparing values, and saving pictures. The waiting steps first cut the time limit off
 * the end of the line, look up the name that follows, and then evaluate it with a fresh copy of
 * the remaining words until it fits or the time is over. Noted texts live in robot.noted, where
 * `note` puts them and `same` finds them by their wording.
 */
#include "Robot.h"
#include "app/onScreen.h"
#include "controls.h"
#include "engine/display/TestPicture.h"
#include "engine/runtime/text.h"
#include "game/script/notice.h"

#include <fmt/ranges.h>

namespace {

// `wanted` is a text, or a comparison and a number.
bool isAsWanted(const std::string& value, Words& wanted) {
    // The number is read after its comparison sign has been skipped, and not at all if the value
    // is no number.
    const auto bound = [&] { return wanted.real("a number"); };
    if (wanted.skip("<")) return isNumber(value) && leadingReal(value) < bound();
    if (wanted.skip("<=")) return isNumber(value) && leadingReal(value) <= bound();
    if (wanted.skip(">")) return isNumber(value) && leadingReal(value) > bound();
    if (wanted.skip(">=")) return isNumber(value) && leadingReal(value) >= bound();
    // Without a comparison the texts must be equal, so 3 doesn't match 3.0.
    return value == wanted.rest();
}

std::string describeValue(const std::string& name) {
    Words none{""};
    return name + ' ' + Value::named(name)(none);
}

void waitUntil(Robot& robot, Words& words) {
    // The limit goes first, so that the rest holds just the name and its arguments. In `wait item
    // 1001 >= 3 10` the limit is 10, the name is `item`, the value takes 1001, and isAsWanted gets
    // `>= 3`.
    const Milliseconds limit = words.secondsAtEnd();
    const bool wanted = !words.skip("no");
    const std::string name = words.word("what to wait for");
    const auto condition = Condition::find(name);
    const auto value = Value::find(name);
    if (!condition && !value)
        throw std::invalid_argument(fmt::format("\"{}\" is none of:{}{}", name, Condition::names(), Value::names()));

    // Evaluating uses words up, so each attempt needs its own copy. The exchange leaves `words`
    // empty, as if the step had read everything itself.
    const Words arguments = std::exchange(words, Words{""});
    std::string seen = "it didn't come true";
    const auto holds = [&] {
        try {
            Words left = arguments;
            if (condition) return condition(left);
            const std::string now = value(left);
            seen = "it is " + now;
            return isAsWanted(now, left);
        } catch (const std::runtime_error& notYet) {
            // A runtime_error counts as not true yet, which also fulfils a `wait no`. A
            // std::invalid_argument is no runtime_error: it passes through and ends the wait at
            // once.
            seen = notYet.what();
            return false;
        }
    };
    if (robot.within(limit, [&] { return holds() == wanted; })) return;
    // The message ends with where the client stands, since a wait often fails because an earlier
    // step led elsewhere.
    for (const char* fact : {"progress", "map", "cell", "dialogs"}) seen += "; " + describeValue(fact);
    throw std::runtime_error(seen);
}

void printValue(Robot&, Words& words) {
    // Reads from a copy, because the next line needs the same words again.
    const std::string asked = Words{words}.verbatim("what to print");
    const std::string value = Value::named(words.word("what to print"))(words);
    fmt::print("{} {}\n", asked, value);
    // Without the flush, output into a pipe or file could be held back, and lost in a crash.
    std::fflush(stdout);
}

void noteValue(Robot& robot, Words& words) {
    const std::string asked = Words{words}.verbatim("what to note");
    // The key is the whole wording with its arguments, so `same` must repeat it exactly. Noting it
    // again replaces the old text.
    robot.noted[asked] = Value::named(words.word("what to note"))(words);
}

// Reports the first line that differs.
void waitUntilSame(Robot& robot, Words& words) {
    const Milliseconds limit = words.secondsAtEnd();
    const auto noted = robot.noted.find(Words{words}.verbatim("what was noted"));
    if (noted == robot.noted.end()) throw std::invalid_argument("that was not noted");
    const auto value = Value::named(words.word("what was noted"));
    const Words arguments = std::exchange(words, Words{""});
    std::string now;
    const auto isSame = [&] {
        Words left = arguments;
        // Keeps the latest text for the report after the time is over.
        return (now = value(left)) == noted->second;
    };
    if (robot.within(limit, isSame)) return;
    const Fields<'\n'> before{noted->second}, after{now};
    std::size_t line = 0;
    while (line < before.size() && before[line] == after[line]) ++line;
    throw std::runtime_error(fmt::format("it was\n    {}\n    and is\n    {}", before[line], after[line]));
}

void takeShot(Robot& robot, Words& words) {
    const std::string file = words.text("a file");
    const TestPicture screen;
    // The result is ignored on purpose: if pictures are still missing when the patience ends, the
    // shot is saved nevertheless.
    robot.within(Robot::patience, picturesHaveArrived);
    screen.save(file);
}

bool dialogShows(Words& words) {
    const std::string dialog = words.word("a dialog");
    const std::string wanted = words.text("a text");
    return shownTexts(shownDialog(dialog)).find(wanted) != std::string::npos;
}

const Q8Component& readControl(Words& words) {
    // The dialog is read in a statement of its own, because C++ doesn't fix the order in which the
    // arguments of a call are evaluated.
    const std::string dialog = words.word("a dialog");
    return shownControl(dialog, words.quoted("a control"));
}

const Step watchingSteps[]{
    {"wait", waitUntil},
    {"print", printValue},
    {"note", noteValue},
    {"same", waitUntilSame},
    {"pass", [](Robot& robot, Words& words) { robot.pass(words.seconds()); }},
    {"shot", takeShot},
    {"error", [](Robot& robot, Words& words) { robot.errors.expectError(words.text("a part of the error")); }},
};

const Condition screenConditions[]{
    {"dialog", [](Words& words) { return dialogOnScreen(words.word("a dialog")) != nullptr; }},
    {"control", [](Words& words) { return readControl(words).isOnScreen(); }},
    {"hint", [](Words& words) { return readControl(words).hintPanel() != nullptr; }},
    {"shows", dialogShows},
    {"notice",
     [](Words& words) { return stagenoticelabel::getme().nowHintStr().find(words.text("a text")) != std::string::npos; }},
};

const Value screenValues[]{
    {"dialogs", [](Words&) { return fmt::format("{}", fmt::join(namesOfDialogsOnScreen(), " ")); }},
    {"text", [](Words& words) { return shownTexts(readControl(words)); }},
};

}
