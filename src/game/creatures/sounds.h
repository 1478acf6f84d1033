#pragma once

#include <string>

class Q8Dialog;

// These sounds are silent when the player has switched sound effects off.

void playActiveSound();
void playOpenDialogSound(const Q8Dialog& opened); // silent if `DialogMask` plays the sound for this dialog
// Plays only while the player is in the world.
void playSound(const std::string& name);
