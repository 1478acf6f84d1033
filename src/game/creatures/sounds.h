#pragma once

#include <string>

// The sounds of the interface. All are silent when the player has switched effects off.

void playActiveSound();
void playOpenDialogSound();
// Only while the player is in the world. A quest's sound silences a level-up that follows at once.
void playSound(const std::string& name);
