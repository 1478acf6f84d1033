#pragma once

namespace hud {

// Once, at the start: on each arrival the HUD is set up for the map. PK modes are `PkMode`'s, the maps that start the hunt are
// `combat::MapHunts`', and those that begin a guide are listed with the quests.
void installArrivalRules();

}
