#pragma once

#include "engine/runtime/Json.h"

#include <optional>

namespace quests {

struct PrestigeQuest {
    int questId = 0;
    int questStatus = 0; // quests::Status
    i64 value = 0;       // the prestige that it earns
    i64 needrmb = 0;     // the price in ingots for finishing it immediately
    std::string questName;
    std::string rewards; // as mark-up

    std::string largePicture() const;
};

// The quests that the server lists. `chosen` is the last accepted quest, otherwise the quest with the key 1.
struct PrestigeList {
    static PrestigeList read(const Json& questtab);

    std::vector<PrestigeQuest> quests;
    std::optional<std::size_t> chosen;
};

}
