/*
 * Hooks the equipment screens into the client: it installs the models, adds two hint categories,
 * registers three dialogs under the names they are opened by, and leaves the rings, the runes and
 * the forge to their own install functions.
 */
#include "ui/equipment/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/equipment/models.h"
#include "game/hints/HintCategories.h"
#include "ui/equipment/blessing/WeaponBlessDialog.h"
#include "ui/equipment/compound/CompoundDialog.h"
#include "ui/equipment/forge/EquipDialog.h"
#include "ui/equipment/rings/install.h"
#include "ui/equipment/runes/install.h"
#include "ui/equipment/treasures/treasureSystemDialog.h"

namespace equipment {

void install() {
    installModels();
    hints::HintCategories::getme().add("dz"); // the forge
    hints::HintCategories::getme().add("bw"); // the treasures
    Q8UIManager& dialogs = Q8UIManager::getme();

    dialogs.add<treasureSystemDialog>("treasureSystemDialog", treasureSystemDialog::rules());
    dialogs.add<CompoundDialog>("CompoundDialog", {.shortcuts = {{}}});
    dialogs.add<WeaponBlessDialog>("WeaponBlessDialog", WeaponBlessDialog::rules());
    installRings();
    installRunes();
    EquipDialog::install();
}

}
