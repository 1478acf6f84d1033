#pragma once

// Call it once at the start, after `startCreatures`. From then on the game sends the phone's extensions the data that they need, and
// receives their callbacks.
void startSdk();
