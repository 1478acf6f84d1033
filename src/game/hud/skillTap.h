#pragma once

#include "engine/display/geometry.h"

namespace hud {

// A tap on a skill's slot: it casts the skill, walks into its range, or switches its automatic casting. What can't be cast at once is
// tried again for two seconds, and longer while the player gets nearer to the target. The reason of a
// refusal floats up from `slot`, a point of the stage.
void tapSkill(int skill, Point slot);

}
