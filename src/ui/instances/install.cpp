#include "ui/instances/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/instances/BossSkip.h"
#include "ui/instances/battlefield/install.h"
#include "ui/instances/bosses/install.h"
#include "ui/instances/climb/install.h"
#include "ui/instances/guild/install.h"
#include "ui/instances/materials/install.h"
#include "ui/instances/maze/install.h"
#include "ui/instances/shenwei/install.h"
#include "ui/instances/timed/install.h"
#include "ui/instances/tower/install.h"
#include "ui/instances/valley/install.h"

namespace instances {

void install() {
    installBosses();
    installShenWei();
    installMaze();
    installGuildInstances();
    installValley();
    installTimedEvents();
    installTrialTower();
    installClimbingTrial();
    installBattlefield();
    installMaterialDungeons();

    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<BossSkip>("BossSkip");
}

}
