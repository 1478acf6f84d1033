#pragma once

namespace hud {

// Call it once, at the start. Each arrival then sets up the HUD for the map. PK modes are `PkMode`'s, the maps that start the hunt are
// `combat::MapHunts`', and those that begin a guide are listed with the quests.
void installArrivalRules();

}
