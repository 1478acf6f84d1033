#pragma once

#include "game/items/Reward.h"

namespace shops {

// What the treasure hunt's draws can yield on a day since the server's opening.
struct TreasurePreviews {
    static TreasurePreviews ofDay(int day);
    items::Rewards left, right;
};

items::Rewards readPrizes(std::string_view entries); // as the texts and the server write them: "ID=COUNT+ID=COUNT"

}
