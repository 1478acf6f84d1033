#pragma once

namespace hud {

// Call it once, at the start. Each arrival on a map then sets up the HUD for that map.
void installArrivalRules();

}
