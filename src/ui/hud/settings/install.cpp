/*
 * Registers the settings dialog under the name by which it is opened.
 */
#include "ui/hud/settings/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/hud/settings/auxiliaryDialog.h"

namespace hud {

void installSettings() { Q8UIManager::getme().add<auxiliaryDialog>("auxiliaryDialog"); }

}
