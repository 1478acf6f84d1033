#pragma once

#include "Scene.h"

// The plan of a scene's cells as packmap reads it. Only what can be reached from `entrance` counts as walkable; where something
// stands between a figure and the eye, the cell is half-transparent.
std::vector<std::string> cellPlan(const Scene&, Vec entrance);
