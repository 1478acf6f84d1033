#pragma once

#include "game/items/Reward.h"

namespace items {

// An entry of a quest's reward list, <j><i id="617" co="5" bd="1"/></j>.
struct TaskItem {
    int id = 0;     // the base id
    std::string co; // a count; in some lists a text, perhaps with mark-up
    int bd = 0;     // the binding

    Reward reward() const;
    bool operator==(const TaskItem&) const = default;
};

std::vector<TaskItem> parseTaskItem(std::string_view xml); // empty if the text is no XML

}
