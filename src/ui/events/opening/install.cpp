/*
 * Registers the hint category with its icon, and the dialog with the two codes that show it.
 */
#include "ui/events/opening/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hints/HintCategories.h"
#include "ui/events/opening/KaiFuHuoDong.h"

namespace events {

void installOpening() {
    hints::HintCategories::getme().add("xinfu", {.icon = "main_xinfuhuodong"});
    Q8UIManager::getme().add<KaiFuHuoDong>("KaiFuHuoDong", {.lateGate = {"0", "555"}});
}

}
