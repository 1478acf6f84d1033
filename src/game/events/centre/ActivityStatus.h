#pragma once

#include "engine/component/Ink.h"
#include "engine/runtime/Json.h"

namespace events {

// How a row of the activity centre shows a daily task or a material dungeon: by a button, or by a text in its place.
// `told` is the server's entry and `listed` the string table's. A required level or day that has no number is always reached.
struct ActivityStatus {
    std::string button, words;
    Ink ink{};

    static ActivityStatus ofDailyTask(const Json& told, const Json& listed, int level);
    static ActivityStatus ofMaterialDungeon(const Json& told, const Json& listed, int level, int createdDays);
};

}
