#pragma once

#include "engine/component/DialogRules.h"

// Checks before a screen opens. A failed check shows the player the reason.
namespace hud {

bool openOrAlert(std::string_view dialog, const Wish& = {}); // shows an alert if the dialog can't open
bool refusedAcrossServers();
void onCharge(); // opens the top-up dialog

// A button's required level is the entry `GateBase` + button id of the texts "openLvls".
enum class GateBase { hud = 1000, treasures = 2000, forge = 3000, hero = 4000, character = 5000, achievements = 6000 };
int openingLevel(GateBase, int button); // 0: it has no gate
bool passesLevelGate(GateBase, int button);

}
