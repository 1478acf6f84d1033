#pragma once

#include "engine/component/DialogRules.h"

// Checks before a screen opens. Each one that refuses tells the player why.
namespace hud {

bool openOrAlert(std::string_view dialog, const Wish& = {}); // for a tap: a dialog that can't open gives an alert
bool refusedAcrossServers();                                 // true on a map that several servers share
void onCharge();                                             // opens the top-up dialog

// The level that a button requires is an entry of the texts "openLvls". The entry's number is the dialog's `GateBase` plus the button's id.
enum class GateBase { hud = 1000, treasures = 2000, forge = 3000, hero = 4000, character = 5000, achievements = 6000 };
int openingLevel(GateBase, int button); // 0: it has no gate
bool passesLevelGate(GateBase, int button);

}
