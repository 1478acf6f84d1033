/*
 * Registers the map dialog under the name that opens it.
 */
#include "ui/hud/maps/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/hud/maps/minimapDialog.h"

namespace hud {

void installMaps() { Q8UIManager::getme().add<minimapDialog>("minimapDialog"); }

}
