#pragma once

#include "engine/runtime/Clock.h"

// Call it once at the start. Listeners of MapLoader that need the main player or CreatureManager must be added after it.
void startCreatures();

// Call it once a frame, after the messages. Advances all creatures and their views, and makes some of those that wait.
void updateCreatures(Milliseconds now);
