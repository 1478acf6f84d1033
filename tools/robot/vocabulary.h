#pragma once

#include "Words.h"
#include "engine/display/geometry.h"
#include "engine/runtime/text.h"

#include <map>

class Robot;

// A word of the robot's scripts. The constructor adds it to its table, so each feature defines its words in a file
// steps/NAME.cpp:
//
//     const Value itemValues[]{
//         {"item", [](Words& words) { return toText(ItemStore::getme().getItemCount(words.number("an item's id"))); }},
//     };
//
// A script can then contain `print item 1001` and `wait item 1001 >= 3 10`.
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

// The functions read their arguments from Words. If a Value, Condition or Place throws a std::runtime_error, a step that waits
// for it tries again in the next frame.
using Step = Entry<void(Robot&, Words&)>; // the first word of a line; throws if it fails
using Value = Entry<std::string(Words&)>; // for `print`, and for `wait` with the expected value
using Condition = Entry<bool(Words&)>;    // for `wait`, which prefers it to a value of the same name
using Place = Entry<Point(Words&)>;       // a point on the stage, for `tap`, `drag` and similar steps

// Called before the Place of the same name, to bring it into view: turns a page or scrolls.
using Approach = Entry<void(Robot&, Words)>;
