#include "game/hud/models.h"

#include "game/hud/Travel.h"

namespace hud {

void installModels() { Travel::install(); }
#include "game/creatures/roleModels.h"
#include "game/hud/guideManager.h"

namespace hud {

void installModels() {
    guideManager::listenToServer();
    keepRoleModels<guideManager>();
}

}
