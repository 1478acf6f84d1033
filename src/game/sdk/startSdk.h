#pragma once

// Call it once at the start, after `startCreatures`. It connects the game to the phone's extensions.
void startSdk();
