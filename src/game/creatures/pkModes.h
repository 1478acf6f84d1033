#pragma once

#include "game/creatures/BaseCreature.h"

// The attack modes: whom each spares. Which one is on, the server decides. A mode is a number in `PkModel` and its row in pkModes.cpp, and
// for the menu a text "pkmode", a picture "main_pkmode…", and a button in the HUD's layout with its line in ui/hud/frame/PkMenu.cpp.

// What the modes compare.
struct Allegiance {
    u32 team = 0;
    int guild = 0, camp = 0;
    bool isEvil = false; // it has a PK value
    static Allegiance of(const BaseCreature&);
};

// For the hunt, two players without a team, or without a guild, count as of the same. For an attack by the player's hand they don't.
bool huntSpares(int pkMode, Allegiance own, Allegiance other);
bool attackSpares(int pkMode, Allegiance own, Allegiance other);
void warnOfPkMode(int pkMode, Allegiance own, Allegiance other); // only a warning: whom a mode spares is the server's to decide

bool canChoosePkMode(int pkMode); // from the menu, or by a map that forces one
bool isPkModeShown(int pkMode);   // it has a picture
