#include "ui/hud/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/hud/control.h"

namespace hud {

void install() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<control>("control", {.createdBy = noCode, .keep = true, .outlivesMap = true, .layer = Layer::hud});
}

}
