#pragma once

#include <string>

// A quest's goal is mark-up with links, and each link holds a command. All of these need a main player.
namespace quests {

bool opensScreen(std::string_view markup); // a link opens a screen instead of leading somewhere

// Runs all commands by walking. A text without links stops automatic questing. Returns false when one was refused, or the server's scripts
// aren't ready.
bool analyticText(const std::string& markup, int questId = 0);
// Runs the script commands by teleporting, or with `isNoTrans` by walking. Requests are left out. Returns false when one was refused.
bool flyTicTest(const std::string& markup, bool isNoTrans = false);
void stopAutoRoad(); // ends automatic questing and its walk

// Check this before you lead the player without a tap. From a map without gates it is mostly false: he would lose his place there, and pay
// for the teleport. The exception is the main quest that has brought him there: its task is on that map, or its previous goal was.
bool mayLeadAway(const std::string& markup);
bool isDoneHere(int quest); // whether the quest's task is on the current map

void followLink(const std::string& command); // a tap on a link label; without a command, the main quest goes on

inline bool mentions(std::string_view text, std::string_view word) { return text.find(word) != text.npos; }

}
