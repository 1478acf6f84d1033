#include "ui/hud/console/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/hud/console/DebugDialog.h"

namespace hud {

// No command creates it, since a link in the chat can carry one.
void installConsole() { Q8UIManager::getme().add<DebugDialog>("DebugDialog", {.createdBy = noCode}); }

}
