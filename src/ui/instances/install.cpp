#include "ui/instances/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/instances/BossSkip.h"

namespace instances {

void install() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<BossSkip>("BossSkip");
}

}
