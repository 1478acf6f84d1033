#pragma once

namespace hud {

// Call it once, at the start. Each arrival on a map then sets up the HUD for it. `PkMode` handles maps that force a PK mode, `combat::MapHunts`
// those that start automatic fighting, and the quests' code those that begin a guide.
void installArrivalRules();

}
