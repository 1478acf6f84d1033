#include "ui/shops/vip/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/creatures/roleModels.h"
#include "game/hints/HintCategories.h"
#include "game/items/ItemStore.h"
#include "game/script/DialogCommands.h"
#include "ui/shops/vip/ZunGuiTeQuan.h"
#include "ui/shops/vip/prompts.h"
#include "ui/shops/vip/vipDialog.h"

namespace shops {

namespace {

class TrialCardWatch : public One<TrialCardWatch, Lifetime::role> {
public:
    TrialCardWatch() {
        scope.listen(items::ItemStore::getme().bagNews, [](const items::stItem& item, items::BagNews news) {
            if (hasEntered(news) && item.dwBaseID == TeQuantishi::trialCard) TeQuantishi::getme().SetTequanTipsInfo();
        });
    }

private:
    Scope scope;
};

}

void installVip() {
    keepRoleModels<TrialCardWatch>();
    hints::HintCategories::getme().add("vip");
    hints::HintCategories::getme().add("tequan", {.icon = "main_zhizuntequan", .seenByTap = "zgtq"});
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<vipDialog>("vipDialog");
    // Code 2 only tells the player that he has claimed a gift. It must not open the dialog.
    DialogCommands::getme().claim({.name = "vipDialog", .code = "2", .unlessLive = true},
                                  [](const ScriptMsg&) { vipDialog::tellClaimed(); });
    dialogs.add<VIPHintDialog>("VIPHintDialog");
    dialogs.add<ZunGuiTeQuan>("ZunGuiTeQuan", ZunGuiTeQuan::rules());
    dialogs.add<TeQuanBuyTip>("TeQuanBuyTip");
    dialogs.add<PrivilegeExpDialog>("PrivilegeExpDialog");
    // A map change must not close this dialog, because the trial card would then remain unused.
    dialogs.add<TeQuantishi>("TeQuantishi", {.createdBy = noCode, .outlivesMap = true});
}

}
