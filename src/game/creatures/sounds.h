#pragma once

#include <string>

class Q8Dialog;

// The sounds of the interface. All are silent when the player has switched effects off.

void playActiveSound();
void playOpenDialogSound(const Q8Dialog& opened); // not for one that dims the world, since that has this sound too
// Only while the player is in the world. A quest's sound silences a level-up that follows at once.
void playSound(const std::string& name);
