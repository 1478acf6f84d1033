#pragma once

#include "game/items/Reward.h"
#include "game/travel/Travel.h"

// What several instances (dungeons and other special maps) have in common.
namespace instances {

// For an instance that has no request to leave it: a teleport to the main town.
void travelToTown(travel::Travel::Fare);

enum class Activity { closedTraining = 4, temple = 5 }; // entries of the section "ActiveDialog"
items::Rewards rewardsOf(Activity);

}
