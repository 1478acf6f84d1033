/*
 * Sets up the HUD in one call: first its models, then its parts, each through its own install
 * function. The `control` dialog is added directly, on the HUD's layer, and the maps come last.
 */
#include "ui/hud/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hud/models.h"
#include "ui/hud/console/install.h"
#include "ui/hud/control.h"
#include "ui/hud/guide/install.h"
#include "ui/hud/maps/install.h"
#include "ui/hud/newfunction/install.h"
#include "ui/hud/revive/install.h"
#include "ui/hud/settings/install.h"

namespace hud {

void install() {
    installModels();
    installGuide();
    installNewFunctions();
    installRevive();
    installSettings();
    installConsole();
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<control>("control", {.createdBy = noCode, .keep = true, .outlivesMap = true, .layer = Layer::hud});
    installMaps();
}

}
