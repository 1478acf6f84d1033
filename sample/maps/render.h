#pragma once

#include "Canvas.h"
#include "Scene.h"

// The canvas must have `cellWidth` by `cellHeight` pixels for each cell of the scene.
void render(const Scene&, Canvas&);
