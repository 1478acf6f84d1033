#pragma once

#include <string>

// The sounds of the interface. Whether effects play at all is the player's setting, which Sounds knows.

void playActiveSound();
void playOpenDialogSound();
// Only while the player is in the world. A quest's sound silences a level-up that follows at once.
void playSound(const std::string& name);
