#include "ui/character/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/character/characterDialog.h"

namespace character {

void install() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<characterDialog>("characterDialog", {.earlyGate = {"203", "204", "205", "206"},
                                                     .samples = {{.wish = {.page = "attributes"}},
                                                                 {.name = "skills", .wish = {.page = "skills"}},
                                                                 {.name = "quickslots", .wish = {.page = "quickslots"}}}});
}

}
