#include "game/hud/models.h"

#include "game/creatures/roleModels.h"
#include "game/hud/ActivityIcons.h"
#include "game/hud/ComingSoon.h"
#include "game/hud/DailyCounts.h"
#include "game/hud/GameData.h"
#include "game/hud/Hud.h"
#include "game/hud/IconTip.h"
#include "game/hud/PkMode.h"
#include "game/hud/Travel.h"
#include "game/hud/arrival.h"
#include "game/hud/codes.h"
#include "game/hud/guideManager.h"

namespace hud {

void installModels() {
    Travel::install();
    GameData::install();
    guideManager::listenToServer();
    ActivityIcons::listenToServer();
    ComingSoon::listenToServer();
    DailyCounts::listenToServer();
    IconTip::listenToServer();
    installCodes();
    installArrivalRules();
    keepRoleModels<guideManager, Hud, PkMode, ActivityIcons, ComingSoon>();
}

}
