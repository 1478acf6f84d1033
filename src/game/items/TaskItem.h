#pragma once

#include "game/items/Reward.h"

namespace items {

// An entry of a quest's reward list, <j><i id="617" co="5" bd="1"/></j>.
struct TaskItem {
    int id = 0;     // the base id
    std::string co; // in an NPC's dialogue a count; elsewhere a text to show, which may be mark-up
    int bd = 0;     // the binding

    Reward reward() const; // with `co` as its count
    bool operator==(const TaskItem&) const = default;
};

std::vector<TaskItem> parseTaskItem(std::string_view xml); // the root may have any name; none for a text that is no XML

}
