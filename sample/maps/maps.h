#pragma once

#include "Scene.h"

// Everything of a map but the marks of its gates, which are taken from the table of gates.
Scene town();
Scene field();
Scene cave();
