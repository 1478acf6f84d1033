#pragma once

#include "game/creatures/BaseCreature.h"

// The player's attack mode ("PK mode") decides which other players his attacks spare. Only the server changes it. If you add a
// mode, also add a text "pkmode", a picture "main_pkmode…" and a button in `hud::PkMenu`.

// What the modes compare.
struct Allegiance {
    u32 team = 0;
    int guild = 0, camp = 0;
    bool isEvil = false; // it has a PK value, the score for killing other players
    static Allegiance of(const BaseCreature&);
};

// Whether automatic fighting spares the other player. Here two players without a team count as one team, and two without a guild
// as one guild.
bool huntSpares(int pkMode, Allegiance own, Allegiance other);
bool attackSpares(int pkMode, Allegiance own, Allegiance other);
void warnOfPkMode(int pkMode, Allegiance own, Allegiance other); // only a warning: the server decides whom a mode spares

bool canChoosePkMode(int pkMode); // whether the client may request it
bool isPkModeShown(int pkMode);   // it has a picture
