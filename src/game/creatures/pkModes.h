#pragma once

#include "game/creatures/BaseCreature.h"

// The player's attack mode ("PK mode") says which other players his attacks spare. Only the server changes it. A mode is a number in `PkModel`
// and a row in pkModes.cpp; in the menu it also has a text "pkmode", a picture "main_pkmode…", and a button in the HUD's layout with its line in
// ui/hud/frame/PkMenu.cpp.

// What the modes compare.
struct Allegiance {
    u32 team = 0;
    int guild = 0, camp = 0;
    bool isEvil = false; // it has a PK value, the score for killing other players
    static Allegiance of(const BaseCreature&);
};

// Automatic fighting treats two players without a team, or without a guild, as members of the same one. An attack that the player orders doesn't.
bool huntSpares(int pkMode, Allegiance own, Allegiance other);
bool attackSpares(int pkMode, Allegiance own, Allegiance other);
void warnOfPkMode(int pkMode, Allegiance own, Allegiance other); // only a warning: whom a mode spares is the server's to decide

bool canChoosePkMode(int pkMode); // whether the menu, or a map that forces a mode, may request this one
bool isPkModeShown(int pkMode);   // it has a picture
