#pragma once

#include "game/items/Reward.h"

namespace shops {

// The prizes of the treasure hunt, which depend on the days since the server's opening.
struct TreasurePreviews {
    static TreasurePreviews ofDay(int day);
    items::Rewards left, right;
};

items::Rewards readPrizes(std::string_view entries); // reads "ID=COUNT+ID=COUNT"

}
