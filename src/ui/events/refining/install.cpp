#include "ui/events/refining/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hints/HintCategories.h"
#include "ui/events/refining/QiFuDialog.h"
#include "ui/events/refining/yunexplvlDialog.h"

namespace events {

void installRefining() {
    hints::HintCategories::getme().add("qifu", {.icon = "main_qifu"});
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<yunexplvlDialog>("yunexplvlDialog", {.shortcuts = {{}, {.name = "ui_yunexplvl"}}});
    dialogs.add<QiFuDialog>("QiFuDialog", {.shortcuts = {{.codes = {"", "0", "1"}}}});
}

}
