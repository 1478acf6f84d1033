#pragma once

namespace hud {

// The fight soul is open for whoever has one, or meets one of two pairs of thresholds in the texts "fightSoulMsg": "2r80" is
// rebirths and level, and "60l3" is level and days since the server opened.
bool isFightSoulOpen();

}
