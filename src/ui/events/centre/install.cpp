/*
 * Registers the activity centre with the shared managers: a hint category, the dialogs under the
 * names that open them, and a script verb. Control comes back later, when a dialog is opened by
 * its name or a script sends the verb.
 */
#include "ui/events/centre/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hints/HintCategories.h"
#include "game/script/LuaScript.h"
#include "ui/events/centre/ActRankInfoDialog.h"
#include "ui/events/centre/BaiGuZhanJiangInfo.h"
#include "ui/events/centre/PaoDianLianGong.h"
#include "ui/events/centre/XianShiHuoDong.h"
#include "ui/events/centre/activeDialog.h"

namespace events {

void installCentre() {
    hints::HintCategories::getme().add("activity", {.icon = "main_meiribizuo"});
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<activeDialog>("activeDialog", {.lateGate = noCode, .shortcuts = {{}, {.name = "ui_activeDialog"}}});
    dialogs.add<XianShiHuoDong>("XianShiHuoDong");
    dialogs.add<ActRankInfoDialog>("ActRankInfoDialog", {.layer = Layer::panels});
    dialogs.add<BaiGuZhanJiangInfo>("BaiGuZhanJiangInfo", {.layer = Layer::panels});
    dialogs.add<PaoDianLianGong>("PaoDianLianGong");
    LuaScript::getme().onVerb("guildwar", [](const ScriptCommand& command) {
        // Looked up at each command, so the callback keeps no reference to the dialog between
        // calls.
        ActRankInfoDialog& board = ActRankInfoDialog::getme();
        board.showInPlace();
        board.setInfo(std::string{command[1]});
    });
}

}
