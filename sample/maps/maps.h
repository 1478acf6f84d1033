#pragma once

#include "Scene.h"

// Each function builds a whole map, except for the marks of its gates: these are added from the table of gates.
Scene town();
Scene field();
Scene cave();
