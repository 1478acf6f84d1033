#include "game/hud/models.h"

#include "game/creatures/roleModels.h"
#include "game/hud/GameData.h"
#include "game/hud/Travel.h"
#include "game/hud/guideManager.h"

namespace hud {

void installModels() {
    Travel::install();
    GameData::install();
    guideManager::listenToServer();
    keepRoleModels<guideManager>();
}

}
