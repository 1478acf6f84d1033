/*
 * Sets up the models behind the HUD and their links to the server in one call, ending with the
 * models that are kept for each role.
 */
#include "game/hud/models.h"

#include "game/creatures/roleModels.h"
#include "game/guide/guideManager.h"
#include "game/hints/IconTip.h"
#include "game/hud/ActivityIcons.h"
#include "game/hud/ComingSoon.h"
#include "game/hud/DailyCounts.h"
#include "game/hud/GameData.h"
#include "game/hud/Hud.h"
#include "game/hud/PkMode.h"
#include "game/hud/arrival.h"
#include "game/hud/codes.h"
#include "game/travel/Travel.h"

namespace hud {

// Nothing here remembers an earlier call, so a second one would run all these registrations again.
void installModels() {
    travel::Travel::install();
    GameData::install();
    guide::guideManager::listenToServer();
    ActivityIcons::listenToServer();
    ComingSoon::listenToServer();
    DailyCounts::listenToServer();
    hints::IconTip::listenToServer();
    installCodes();
    installArrivalRules();
    keepRoleModels<guide::guideManager, Hud, PkMode, ActivityIcons, ComingSoon>();
}

}
