#pragma once

namespace hud {

// The fight soul is open for whoever has one, or meets one of two pairs of thresholds in the texts "fightSoulMsg": "2r80" is
// 2 rebirths and level 80, and "60l3" is level 60 and 3 days since the server opened.
bool isFightSoulOpen();

}
