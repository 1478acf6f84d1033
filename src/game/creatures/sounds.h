#pragma once

#include <string>

class Q8Dialog;

// The sounds of the interface. All are silent when the player has switched effects off.

void playActiveSound();
void playOpenDialogSound(const Q8Dialog& opened); // silent if it dims the world: such a dialog plays this sound anyway
// Only while the player is in the world. A quest's sound silences a level-up that follows at once.
void playSound(const std::string& name);
