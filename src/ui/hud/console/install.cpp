#include "ui/hud/console/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/hud/console/DebugDialog.h"

namespace hud {

// `noCode`: otherwise a link in the chat could open the console.
void installConsole() { Q8UIManager::getme().add<DebugDialog>("DebugDialog", {.createdBy = noCode}); }

}
