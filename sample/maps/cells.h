#pragma once

#include "Scene.h"

// The plan of a scene's cells, in the text format that the tool packmap reads. Only cells that can be reached from `entrance` are walkable.
// Where a thing on the map would hide a figure, the cell is marked: the game draws figures there half-transparent.
std::vector<std::string> cellPlan(const Scene&, Vec entrance);
