/*
 * Sets up the guide by passing `GuideView` to `keepRoleModels`.
 */
#include "ui/hud/guide/install.h"

#include "game/creatures/roleModels.h"
#include "ui/hud/guide/GuideView.h"

namespace hud {

void installGuide() { keepRoleModels<GuideView>(); }

}
