/*
 * Finds the blocks that answer a script request and performs their lines for a visitor. `answer`
 * takes the first block that fits, while `announce` takes one from each file. Both hand a queue of
 * steps to `perform`, which fills in each line, runs its word and lets `answer` lines put further
 * steps in front. The blocks and words don't change while answering; what an answer remembers is
 * kept in the visitor's role. Words have to be registered before the texts that use them.
 */
#include "server/ScriptAnswers.h"

#include "server/Visitor.h"

#include <cmath>

namespace {

// Replaces $1, $* and ${NAME} by the arguments and variables. ${NAME} in a player's own text stays as it is.
std::string filledIn(std::string_view text, Visitor& visitor, const ScriptRequest& request) {
    // Inserted text is not scanned again: an argument `($2)` comes out as `($2)`.
    std::string filled;
    for (std::size_t at = 0; at < text.size(); ++at) {
        const char mark = text[at] == '$' && at + 1 < text.size() ? text[at + 1] : '\0';
        if (mark == '{') {
            // The first } closes the name. If there is none, the rest of the text is taken as the
            // name.
            const std::size_t end = std::min(text.find('}', at), text.size());
            const Fields<'='> inside{text.substr(at + 2, end - at - 2)};
            // The name may contain arguments itself: with the argument 2, `${got$1=0}` asks for
            // `got2`.
            const std::string name = filledIn(inside[0], visitor, request);
            // The default counts only until the role has the variable, and it is inserted as
            // written, without filling in.
            const bool takesDefault = inside.size() > 1 && !visitor.role.variables.contains(name);
            filled += takesDefault ? inside.from(1) : visitor.variable(name);
            at = end;
        } else if (mark == '*') {
            filled += request.arguments.from(0);
            ++at;
        } else if (mark >= '1' && mark <= '9') {
            // `$1` is argument 0. Only one digit is read, so `$12` is the first argument followed
            // by a 2.
            filled += request.arguments[std::size_t(mark - '1')];
            ++at;
        } else {
            // Copies just this character, so a $ before anything else stays, and the character
            // after it is looked at next.
            filled += text[at];
        }
    }
    return filled;
}

// The word `left NAME SECONDS` of the answer files; see answers/README.md.
struct RunningTimes {
    // When each countdown is over, in the realm's time, by the name of the variable that shows it.
    std::map<std::string, Milliseconds> ends;
};
bool tellTimeLeft(Visitor& visitor, const Fields<' '>& given) {
    auto& ends = visitor.role.state<RunningTimes>().ends;
    std::string& left = visitor.role.variables[given[0]];
    // The countdown starts at the first use or after `set NAME new`. One that has run out stays at
    // 0 until then.
    if (!ends.contains(given[0]) || left == "new") ends[given[0]] = visitor.realm.now + std::chrono::seconds{given.number(1)};
    // Rounded up, so that 0 appears only when the time is really over: 59.2 s left are shown as
    // 60, and 1 ms as 1. Without the maximum, the number would become negative afterwards.
    left = toText(std::max<i64>(std::chrono::ceil<std::chrono::seconds>(ends[given[0]] - visitor.realm.now).count(), 0));
    return true;
}

}

ScriptAnswers::ScriptAnswers() {
    addWord("answer", 1, nullptr);
    addWord("after", 1, nullptr);
    addWord("send", 1, [](Visitor& visitor, const Fields<' '>& command) {
        visitor.script(command.from(0));
        return true;
    });
    addWord("set", 2, [](Visitor& visitor, const Fields<' '>& given) {
        visitor.role.variables[given[0]] = given.from(1);
        return true;
    });
    addWord("add", 2, [](Visitor& visitor, const Fields<' '>& given) {
        // Added as i64, so that a sum beyond the range of int doesn't overflow.
        const i64 sum = i64{leadingInt(visitor.variable(given[0]))} + given.number(1);
        visitor.role.variables[given[0]] = toText(sum);
        return true;
    });
    addWord("within", 3, [](Visitor& visitor, const Fields<' '>& given) {
        // Both bounds belong to the range: `within 5 1 5` goes on, `within 6 1 5 Too many` shows
        // the notice and ends the answer.
        if (given.number(0) >= given.number(1) && given.number(0) <= given.number(2)) return true;
        if (given.size() > 3) visitor.notice(given.from(3));
        return false;
    });
    addWord("left", 2, tellTimeLeft);
    addWord("move", 3, [](Visitor& visitor, const Fields<' '>& given) {
        if (visitor.moveTo({given.number(0), {given.number(1), given.number(2)}})) return true;
        throw std::runtime_error("there is no map " + given[0]);
    });
}

void ScriptAnswers::onRequest(const std::string& head, Code code) {
    // Code has no file and line, so messages about this head name this text as its place.
    addBlock(head, {.place = "a feature's code", .code = std::move(code)});
}

void ScriptAnswers::addWord(const std::string& name, std::size_t leastArguments, Word act) {
    // `emplace` leaves an existing word as it was.
    if (!words.emplace(name, KnownWord{leastArguments, std::move(act)}).second)
        throw std::logic_error("the word " + name + " is added twice");
}

std::vector<std::string> ScriptAnswers::heads() const {
    std::vector<std::string> all;
    for (const auto& [head, _] : blocks) all.push_back(head);
    return all;
}

std::string ScriptAnswers::firstValue(std::string_view variable) const {
    // A variable without a noted default counts as 0, so a condition such as `got1=0` fits before
    // anything was stored.
    const auto found = firstValues.find(variable);
    return found == firstValues.end() ? "0" : found->second;
}

bool ScriptAnswers::answer(Visitor& visitor, std::string_view text) const {
    const ScriptRequest request{text};
    std::deque<Step> steps;
    begin(visitor, request, steps);
    perform(visitor, std::move(steps));
    // True also if blocks exist but none of them fits, so such a request isn't taken for an
    // unknown one.
    return !blocksFor(request).empty();
}

void ScriptAnswers::announce(Visitor& visitor, std::string_view occasion) const {
    const ScriptRequest request{occasion};
    std::set<std::string> filesHeard;
    for (const Block* block : blocksFor(request)) {
        // The order of the two tests matters: a block that doesn't fit must not use up its file's
        // turn. Conditions are checked after the earlier files' blocks have begun, so they see
        // variables that those have set.
        if (!fits(*block, visitor, request) || !filesHeard.insert(block->file).second) continue;
        std::deque<Step> steps;
        for (const Line& line : block->lines) steps.push_back({line, request});
        // Each file has its own queue, so an `after` delays only the lines of that file.
        perform(visitor, std::move(steps));
    }
}

std::vector<const ScriptAnswers::Block*> ScriptAnswers::blocksFor(const ScriptRequest& request) const {
    // The pointers lead into the vectors in `blocks`, so they are good only until another block is
    // added.
    std::vector<const Block*> found;
    std::string_view previous;
    for (const std::string_view head : request.heads()) {
        const auto entry = blocks.find(head);
        // Equal heads in a row would list the same blocks twice.
        if (std::exchange(previous, head) == head || entry == blocks.end()) continue;
        for (const Block& block : entry->second) found.push_back(&block);
    }
    return found;
}

bool ScriptAnswers::fits(const Block& block, Visitor& visitor, const ScriptRequest& request) {
    return std::ranges::all_of(block.conditions, [&](const auto& condition) {
        const auto& [subject, wanted] = condition;
        const std::string filled = filledIn(subject, visitor, request);
        // `$1=no` compares the argument itself, whereas `got$1=0` with the argument 2 compares the
        // variable `got2`. A block without conditions always fits.
        return (subject.starts_with('$') ? filled : visitor.variable(filled)) == filledIn(wanted, visitor, request);
    });
}

// Calls the code of the first block that fits, or puts its lines before the remaining steps.
void ScriptAnswers::begin(Visitor& visitor, const ScriptRequest& request, std::deque<Step>& steps) const {
    for (const Block* block : blocksFor(request)) {
        if (!fits(*block, visitor, request)) continue;
        if (block->code) return block->code(visitor, request.arguments);
        // Backwards, because each line goes to the front: b, then a, gives a, b and then the older
        // steps. A fitting block without lines also ends the search, so nothing more general
        // answers in its place.
        for (auto line = block->lines.rbegin(); line != block->lines.rend(); ++line) steps.push_front({*line, request});
        return;
    }
}

void ScriptAnswers::perform(Visitor& visitor, std::deque<Step> steps) const {
    while (!steps.empty()) {
        const auto [line, request] = std::move(steps.front());
        steps.pop_front();
        // Filled in only when the line's turn comes, so that it sees what the lines before it have
        // stored.
        const std::string rest = filledIn(line.rest, visitor, request);
        if (line.word == "after") {
            // Rounded, because cutting off a product just below a whole number would lose a
            // millisecond.
            const Milliseconds delay{std::llround(leadingReal(rest) * 1000)};
            // The remaining steps are copied into the callback, but `this` and the visitor are
            // not, so both must still exist when it runs.
            return visitor.after(delay, [this, &visitor, steps] { perform(visitor, steps); });
        }
        try {
            // The other block's lines come next, with their own arguments, and then the rest of
            // this one. A word that returns false drops the whole queue, including the lines of a
            // block that led here by `answer`.
            if (line.word == "answer") begin(visitor, ScriptRequest{rest}, steps);
            else if (!words.at(line.word).act(visitor, Fields<' '>{rest})) return;
        } catch (const std::exception& error) { throw std::runtime_error(line.place + ": " + error.what()); }
    }
}
