/*
 * Registers the hints and the two dialogs of the special rings.
 */
#include "ui/equipment/rings/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hints/HintCategories.h"
#include "ui/equipment/rings/SpecialRingDialog.h"
#include "ui/equipment/rings/SpecialRingOpenDialog.h"

namespace equipment {

void installRings() {
    // `SpecialRingDialog` listens to and acknowledges hints under this same name, so both must
    // change together.
    hints::HintCategories::getme().add("tejie", {.icon = "main_specialringBtn"});
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<SpecialRingDialog>("SpecialRingDialog", {.lateGate = {"0"}});
    dialogs.add<SpecialRingOpenDialog>("SpecialRingOpenDialog", {.outlivesMap = true});
}

}
