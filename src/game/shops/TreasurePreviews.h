#pragma once

#include "game/items/Reward.h"

namespace shops {

// The prizes that can be drawn in the treasure hunt. They change with the number of days since the server's opening.
struct TreasurePreviews {
    static TreasurePreviews ofDay(int day);
    items::Rewards left, right;
};

items::Rewards readPrizes(std::string_view entries); // as the texts and the server write them: "ID=COUNT+ID=COUNT"

}
