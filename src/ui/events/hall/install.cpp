/*
 * Registers the hall's hint category, its recovery guide and two dialogs; scripts open the dialogs
 * by the names given here.
 */
#include "ui/events/hall/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/creatures/roleModels.h"
#include "game/events/hall/RecoveryGuide.h"
#include "game/hints/HintCategories.h"
#include "game/script/DialogCommands.h"
#include "ui/events/hall/DengJiLiBao.h"
#include "ui/events/hall/YunRewardHallDialog.h"

namespace events {

void installHall() {
    hints::HintCategories::getme().add("fuli", {.icon = "main_yrewardsBtn"});
    keepRoleModels<RecoveryGuide>();

    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<YunRewardHallDialog>("YunRewardHallDialog", {.lateGate = {""}, .shortcuts = {{.thenAsks = "huodong_mianban"}}});
    dialogs.add<DengJiLiBao>("DengJiLiBao", {.outlivesMap = true});
    // Code 2 goes to a static function instead of a dialog object, so the items can be offered
    // when no gift dialog is open.
    DialogCommands::getme().claim({.name = "DengJiLiBao", .code = "2"},
                                  [](const ScriptMsg& report) { DengJiLiBao::offerItems(Json::parse(report.first())); });
}

}
