#include "ui/instances/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/instances/BossSkip.h"
#include "ui/instances/timed/install.h"

namespace instances {

void install() {
    installTimedEvents();

    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<BossSkip>("BossSkip");
}

}
