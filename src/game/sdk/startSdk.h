#pragma once

// Call it once at the start, after `startCreatures`. From then on the game tells the phone's extensions what they want to know, and hears
// what they report.
void startSdk();
