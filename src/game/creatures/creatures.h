#pragma once

#include "engine/runtime/Clock.h"

// Once, at the start, and before anybody else listens to MapLoader who needs the main player or the registry when a map is entered.
void startCreatures();

// Once a frame, after the messages: advances all in sight, has their views follow, and makes some of those that wait.
void updateCreatures(Milliseconds now);
