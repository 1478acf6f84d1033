#pragma once

namespace hud {

// Once, at the start: on each arrival the HUD is set up for the map, and that map's guides begin. PK modes are `PkMode`'s, and the
// maps that start the hunt are `combat::MapHunts`'.
void installArrivalRules();

}
