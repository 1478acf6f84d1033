#pragma once

#include "engine/component/Ink.h"
#include "engine/runtime/Json.h"

namespace events {

// What a row of the activity centre shows for a daily task or a material dungeon: either a button or a text. `told` is the
// server's entry, `listed` the string table's.
struct ActivityStatus {
    std::string button, words;
    Ink ink{};

    static ActivityStatus ofDailyTask(const Json& told, const Json& listed, int level);
    static ActivityStatus ofMaterialDungeon(const Json& told, const Json& listed, int level, int createdDays);
};

}
