#include "ui/instances/materials/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/instances/materials/CLFB.h"
#include "ui/instances/materials/FBInfoDialog.h"

namespace instances {

void installMaterialDungeons() {
    const auto openTheFirst = [] {
        CLFB::getme().show();
        CLFB::getme().openDungeon(1);
    };
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<CLFB>("CLFB", {.samples = {{}, {.name = "detail", .prepare = openTheFirst}}});
    dialogs.add<FBInfoDialog>("FBInfoDialog", {.layer = Layer::panels});
}

}
