#include "ui/hud/console/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/hud/console/DebugDialog.h"

namespace hud {

// No command can create the console, since a chat link can contain such a command.
void installConsole() { Q8UIManager::getme().add<DebugDialog>("DebugDialog", {.createdBy = noCode}); }

}
