/*
 * Makes faulty variants of a server command to test how a dialog copes with them. Each field is
 * damaged on its own while the rest of the command stays as it was: JSON by walking its tree,
 * other data value by value. A fixed number of the variants is then drawn at random, but alike in
 * each run.
 */
#include "screencheck/damage.h"

#include "engine/runtime/text.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <random>

namespace screencheck {

namespace {

using Tree = nlohmann::ordered_json;

constexpr std::size_t mostWays = 80, mostFloods = 2; // a flood is a list of 1,000 rows, which takes long
constexpr std::size_t floodRows = 1000;
// 2147483648, the first number that an `int` can't hold.
constexpr long long beyondInt = 1LL << 31;
constexpr std::string_view markup = "<font size='999' color='#zz'><b>%s%d<br></font></u>&#0;<";

struct Ways {
    // `damage` sets both for a field before that field is damaged, because `with` puts them around
    // the new data.
    std::string before, after; // the rest of the command
    std::vector<Damaged> small, floods;

    Damaged with(std::string how, std::string_view data) const { return {std::move(how), before + std::string{data} + after}; }
};

// Servers write a list as an array, or as an object with numbers for keys.
bool isList(const Tree& value) {
    // Only the first key is looked at: `{"1": ...}` is a list, `{"index": 1}` isn't.
    return value.is_structured() && !value.empty() && (value.is_array() || leadingInt(value.begin().key()) > 0);
}

Tree flooded(const Tree& list) {
    Tree rows = list;
    for (std::size_t number = 1; rows.size() < floodRows; ++number) {
        if (rows.is_array()) rows.push_back(list.front());
        else rows.emplace(std::to_string(number), Tree(list.front()));
    }
    return rows;
}

// Changes one place in a copy of the whole tree, then descends. `{"index": 1}` gives nine small
// variants: the data as 7 and as `{}`, six other values for `/index`, and one without it.
void damageJson(const Tree& whole, const Tree::json_pointer& at, Ways& ways) {
    const Tree& value = whole[at];
    const std::string name = at.empty() ? "the data" : at.to_string();
    const auto replaced = [&](const Tree& other) {
        Tree copy = whole;
        copy[at] = other;
        return copy.dump();
    };

    const Tree otherType = value.is_structured() ? Tree(7) : Tree::array();
    const std::vector<Tree> others = value.is_structured()
                                         ? std::vector<Tree>{otherType, Tree::object()}
                                         : std::vector<Tree>{otherType, -1, 0, beyondInt - 1, beyondInt, markup};
    for (const Tree& other : others) ways.small.push_back(ways.with(name + " = " + other.dump(), replaced(other)));
    // The root has no parent to be dropped from, and elements of an array aren't dropped.
    if (!at.empty() && whole[at.parent_pointer()].is_object()) {
        Tree copy = whole;
        copy[at.parent_pointer()].erase(at.back());
        ways.small.push_back(ways.with(name + " dropped", copy.dump()));
    }
    if (isList(value)) ways.floods.push_back(ways.with(name + " with 1,000 rows", replaced(flooded(value))));

    if (!value.is_structured()) return;
    for (const auto& member : value.items()) {
        damageJson(whole, at / member.key(), ways);
        if (isList(value)) break; // only the first row is damaged
    }
}

// Data that is no JSON: values between separators.
void damageFields(std::string_view data, std::size_t firstValue, Ways& ways) {
    constexpr std::string_view separators = "+,;:|#";
    const std::string others[] = {"", "-1", "0", toText(beyondInt - 1), toText(beyondInt), std::string{markup}};
    // `3,4` gives 13 variants: six other values for each of the two, and one that is cut off
    // before the first.
    for (std::size_t from = 0, number = 0; from < data.size(); ++number) {
        const std::size_t to = std::min(data.find_first_of(separators, from), data.size());
        const std::string head{data.substr(0, from)}, tail{data.substr(to)};
        const std::string name = formatText("value %d of %s", number + 1, data.substr(0, 30));
        // Has to come before the `continue`, or the next round would take the skipped code for the
        // second value and damage it.
        from = to + 1;
        if (number < firstValue) continue;
        for (const std::string& other : others)
            ways.small.push_back(ways.with(name + " = \"" + other + '"', head + other + tail));
        if (!tail.empty()) ways.small.push_back(ways.with("nothing from " + name + " on", head));
    }
    if (const std::size_t last = data.find_last_of(separators); last != data.npos) {
        std::string rows{data};
        // The copied piece begins with its separator, so `1,2` grows to `1,2,2,2` and so on.
        for (std::size_t row = 0; row < floodRows; ++row) rows += data.substr(last);
        ways.floods.push_back(ways.with("the last value 1,000 times", rows));
    }
}

}

std::vector<Damaged> damage(const std::string& command) {
    const std::vector<std::string_view> fields = splitText(command, '`');
    const bool forDialog = command.starts_with("opendialog`");
    constexpr std::size_t code = 2; // values may follow the code in the same field

    Ways ways;
    // The name of the command stays whole, and for `opendialog` the dialog's name too, or the
    // damage would never reach the dialog.
    for (std::size_t i = forDialog ? code : 1; i < fields.size(); ++i) {
        // Works only because the fields are views into `command` itself.
        const auto begin = std::size_t(fields[i].data() - command.data());
        ways.before = command.substr(0, begin);
        ways.after = command.substr(begin + fields[i].size());
        // Parsing without exceptions gives a value that isn't structured if the text is no JSON. A
        // bare number such as 5000 isn't structured either, so both go to `damageFields`.
        const Tree tree = Tree::parse(fields[i], nullptr, false);
        if (tree.is_structured()) damageJson(tree, Tree::json_pointer{}, ways);
        else damageFields(fields[i], forDialog && i == code ? 1 : 0, ways);
    }

    std::vector<Damaged> chosen;
    // The constant seed makes a fault found in one run show up again in the next. If there are
    // fewer variants than the limit, all are taken.
    std::mt19937 sameEveryRun{1};
    std::ranges::sample(ways.small, std::back_inserter(chosen), mostWays, sameEveryRun);
    std::ranges::sample(ways.floods, std::back_inserter(chosen), mostFloods, sameEveryRun);
    return chosen;
}

}
