#pragma once

#include "Model.h"
#include "Pose.h"

void buildWolf(Model&, const Moment&);
void buildGolem(Model&, const Moment&);
