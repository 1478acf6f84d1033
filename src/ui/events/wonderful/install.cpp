#include "ui/events/wonderful/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/events/wonderful/WonderfulActDialog.h"

namespace events {

void installWonderful() { Q8UIManager::getme().add<WonderfulActDialog>("WonderfulActDialog", {.earlyGate = {"0", "102"}}); }

}
