#pragma once

#include <string>

class Q8Dialog;

// The sounds of the interface. All are silent when the player has switched sound effects off.

void playActiveSound();
void playOpenDialogSound(const Q8Dialog& opened); // silent if it dims the world: such a dialog plays this sound anyway
// Plays only while the player is in the world. For two seconds after a quest's sound, the sound of a level-up isn't played.
void playSound(const std::string& name);
