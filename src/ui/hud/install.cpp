#include "ui/hud/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hud/models.h"
#include "ui/hud/control.h"

namespace hud {

void install() {
    installModels();
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<control>("control", {.createdBy = noCode, .keep = true, .outlivesMap = true, .layer = Layer::hud});
}

}
