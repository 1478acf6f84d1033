#pragma once

#include "game/items/Reward.h"
#include "game/travel/Travel.h"

// Functions for several instances (dungeons and other special maps).
namespace instances {

// Teleports to the main town, for an instance that has no request to leave it.
void travelToTown(travel::Travel::Fare);

enum class Activity { closedTraining = 4, temple = 5 }; // entries of the string table's section "ActiveDialog"
items::Rewards rewardsOf(Activity);

}
