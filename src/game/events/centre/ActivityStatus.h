#pragma once

#include "engine/component/Ink.h"
#include "engine/runtime/Json.h"

namespace events {

// What a row of the activity centre says of a daily task or a material dungeon: a button, or words in its place.
// `told` is the server's entry and `listed` the string table's. A gate without a number is met.
struct ActivityStatus {
    std::string button, words;
    Ink ink{};

    static ActivityStatus ofDailyTask(const Json& told, const Json& listed, int level);
    static ActivityStatus ofMaterialDungeon(const Json& told, const Json& listed, int level, int createdDays);
};

}
