#pragma once

#include "Canvas.h"
#include "Scene.h"

// Paints a scene on a canvas of its size, on all processors.
void render(const Scene&, Canvas&);
