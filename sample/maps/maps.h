#pragma once

#include "Scene.h"

// Each function builds a whole map, without the marks of its gates. main.cpp adds these from the table of gates.
Scene town();
Scene field();
Scene cave();
