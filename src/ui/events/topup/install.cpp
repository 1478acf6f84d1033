#include "ui/events/topup/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hints/HintCategories.h"
#include "ui/events/topup/FirstAndDailyTopUp.h"
#include "ui/events/topup/MeiRiChongZhi.h"
#include "ui/events/topup/TopUpPrompt.h"

namespace events {

void installTopUp() {
    hints::HintCategories::getme().add("shouchong", {.icon = "main_yrewardsBtn3", .seenByTap = "sc"});
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<FirstAndDailyTopUp>("FirstAndDailyTopUp");
    dialogs.add<MeiRiChongZhi>("MeiRiChongZhi");
    dialogs.add<chongzhidialog>("chongzhidialog");
    dialogs.add<weichongzhidialog>("weichongzhidialog", {.layer = Layer::over});
}

}
