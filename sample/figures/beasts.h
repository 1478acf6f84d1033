/*
 * Declares functions that build a beast's model for one moment.
 */
#pragma once

#include "Model.h"
#include "Pose.h"

void buildWolf(Model&, const Moment&);
void buildSpiritBeast(Model&, const Moment&); // the taoist's pet
void buildGolem(Model&, const Moment&);
