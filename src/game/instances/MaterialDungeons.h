#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Json.h"

namespace instances {

// The server's latest list of the material dungeons.
struct MaterialDungeons : One<MaterialDungeons, Lifetime::role> {
    struct Dungeon {
        int place = 1; // its row in the dialog, from 1
        int index = 0;
        std::string name, caption;
        int openingLevel = 0, entriesLeft = 0;
        bool blocked = false; // until tomorrow
    };
    void replace(const Json& list);

    std::vector<Dungeon> dungeons;
};

}
