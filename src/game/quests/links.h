#pragma once

#include "game/combat/autoplay/AutoPlay.h"

// A quest's goal is mark-up with links, and each link holds a command. These functions need a main player.
namespace quests {

using Giver = combat::AutoPlay::Giver;

bool opensScreen(std::string_view markup);

// Runs the commands of all links; the character walks. A text without links ends automatic questing. False if a command was
// refused, or if the server's scripts aren't ready.
bool analyticText(Giver, const std::string& markup, int questId = 0);
// Runs only the links' script commands (`travel::isScriptCommand`). The character teleports, or walks if `isNoTrans` is set.
// Returns false at the first refused command.
bool flyTicTest(Giver, const std::string& markup, bool isNoTrans = false);
void stopAutoRoad(); // ends automatic questing and its walk

// Check this before you lead the player without a tap. It is mostly false on a map without gates: he would lose his place.
bool mayLeadAway(const std::string& markup);
bool isDoneHere(int quest); // true if the quest's task is on the current map; false for all but a few main quests

void followLink(const std::string& command); // call it for a tap on a link label; an empty command runs the main quest's link

inline bool mentions(std::string_view text, std::string_view word) { return text.find(word) != text.npos; }

}
