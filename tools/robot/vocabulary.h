#pragma once

#include "Words.h"
#include "engine/display/geometry.h"
#include "engine/runtime/text.h"

#include <map>

class Robot;

// An entry of one of the robot's tables. Its constructor adds it, so a feature defines its words in a file of its own, steps/NAME.cpp:
//
//     const Value itemValues[]{
//         {"item", [](Words& words) { return toText(Bag::getme().count(words.number("an item's id"))); }},
//     };
//
// With that a robot's script can say `print item 1001` and `wait item 1001 >= 3 10`.
template <class Function> class Entry {
public:
    Entry(const std::string& name, Function* function) {
        if (!table().emplace(name, function).second) throw std::logic_error("the robot has the word " + name + " twice");
    }

    static Function* find(std::string_view name) { // or null
        const auto entry = table().find(name);
        return entry == table().end() ? nullptr : entry->second;
    }
    static Function& named(std::string_view name) {
        if (Function* function = find(name)) return *function;
        throw std::invalid_argument(formatText("\"%s\" is none of:%s", name, names()));
    }
    static std::string names() { // each with a blank before it
        std::string all;
        for (const auto& entry : table()) all += ' ' + entry.first;
        return all;
    }

private:
    static auto& table() {
        static std::map<std::string, Function*, std::less<>> entries;
        return entries;
    }
};

// Each takes its arguments from the words that follow its name. A std::runtime_error from the last three means "not yet": the robot
// asks again in the next frame, and reports the reason when the time is up.
using Step = Entry<void(Robot&, Words&)>; // the first word of a line; throws when it doesn't come true
using Value = Entry<std::string(Words&)>; // for `print`, and for `wait` with what it should be
using Condition = Entry<bool(Words&)>;    // for `wait`, where it comes before a value of the same name
using Place = Entry<Point(Words&)>;       // on the stage, for `tap`, `drag` and the other steps of the finger

// Brings the place of the same name into view before it is looked for, by turning a page or by scrolling. It gets a copy of the words.
using Approach = Entry<void(Robot&, Words)>;
