#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Json.h"

namespace instances {

// The last list of the material dungeons, which their dialog shows until the next one arrives.
struct MaterialDungeons : One<MaterialDungeons, Lifetime::role> {
    struct Dungeon {
        int place = 1; // the number of its row
        int index = 0;
        std::string name, caption;
        int openingLevel = 0, entriesLeft = 0;
        bool blocked = false; // until tomorrow
    };
    void replace(const Json& list);

    std::vector<Dungeon> dungeons;
};

}
