/*
 * Registers the merge dialog, which message "0" may create, and the hint category that its tabs
 * use.
 */
#include "ui/events/merge/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hints/HintCategories.h"
#include "ui/events/merge/HeQuHuoDong.h"

namespace events {

void installMerge() {
    hints::HintCategories::getme().add("hqhd", {.icon = "main_hequhuodong"});
    Q8UIManager::getme().add<HeQuHuoDong>("HeQuHuoDong", {.earlyGate = {"0"}});
}

}
