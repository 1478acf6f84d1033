#pragma once

#include "engine/display/geometry.h"

namespace hud {

// Casts the skill, or switches its automatic casting. If the skill can't be cast yet, the client tries again for a while. A
// refusal's reason appears at `slot`, a position on the stage.
void tapSkill(int skill, Point slot);

}
