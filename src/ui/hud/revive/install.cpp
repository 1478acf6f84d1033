#include "ui/hud/revive/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/hud/revive/reviveDialog.h"

namespace hud {

void installRevive() {
    // Code 2 closes the dialog. The server sends it after every revival, even if the dialog isn't open.
    const auto isNeeded = [](const ScriptMsg& message) { return message.code != "2" || reviveDialog::live(); };
    Q8UIManager::getme().add<reviveDialog>("reviveDialog", {.allow = isNeeded});
}

}
