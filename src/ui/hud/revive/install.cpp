#include "ui/hud/revive/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/hud/revive/reviveDialog.h"

namespace hud {

void installRevive() {
    // The server sends code 2 after every revival, also when no dialog is left to close.
    const auto isNeeded = [](const ScriptMsg& message) { return message.code != "2" || reviveDialog::live(); };
    Q8UIManager::getme().add<reviveDialog>("reviveDialog", {.allow = isNeeded});
}

}
