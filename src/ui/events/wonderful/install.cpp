/*
 * Registers the icon for the `jchd` hints and the dialog's name, with codes 0 and 102 as its early
 * gate.
 */
#include "ui/events/wonderful/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hints/HintCategories.h"
#include "ui/events/wonderful/WonderfulActDialog.h"

namespace events {

void installWonderful() {
    hints::HintCategories::getme().add("jchd", {.icon = "main_jingcaihuodong"});
    Q8UIManager::getme().add<WonderfulActDialog>("WonderfulActDialog", {.earlyGate = {"0", "102"}});
}

}
