#pragma once

#include "Scene.h"

// The map's cells as text for the tool packmap.
// '#': blocked, or can't be reached from `entrance`.
// '.': walkable.
// 'o': walkable, but something hides the figure, so the client draws it half-transparent.
std::vector<std::string> cellPlan(const Scene&, Vec entrance);
