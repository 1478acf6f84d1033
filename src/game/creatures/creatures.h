#pragma once

#include "engine/runtime/Clock.h"

// Call it once at the start. Listeners of MapLoader that need the main player or CreatureManager must be added after this call.
void startCreatures();

// Call it once a frame, after the server's messages are handled.
void updateCreatures(Milliseconds now);
