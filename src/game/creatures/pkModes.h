#pragma once

#include "game/creatures/BaseCreature.h"

// The attack modes: whom each spares. All of a mode is in its row in pkModes.cpp, but for its name, the text "pkmode", and its button in
// the HUD's menu. Which one is on, the server decides.

// What the modes go by.
struct Allegiance {
    u32 team = 0;
    int guild = 0, camp = 0;
    bool isEvil = false; // it has a PK value
    static Allegiance of(const BaseCreature&);
};

// For the hunt, two players without a team, or without a guild, count as of one. For an attack by the player's hand they don't.
bool huntSpares(int pkMode, Allegiance own, Allegiance other);
bool attackSpares(int pkMode, Allegiance own, Allegiance other);
void warnOfPkMode(int pkMode, Allegiance own, Allegiance other); // only a warning: whom a mode spares is the server's to decide

bool canChoosePkMode(int pkMode); // from the menu, or by a map that forces one
bool isPkModeShown(int pkMode);   // it has a picture
