#pragma once

namespace hud {

// True if the player has a fight soul, or meets one of two conditions in the texts "fightSoulMsg": "2r80" means 2 rebirths and
// level 80, "60l3" means level 60 and a server that opened 3 days ago.
bool isFightSoulOpen();

}
