#include "ui/instances/bosses/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hints/HintCategories.h"
#include "ui/instances/bosses/BossCopy.h"
#include "ui/instances/bosses/BossInfo.h"
#include "ui/instances/bosses/BuyItemInfo.h"
#include "ui/instances/bosses/DiXiaGongDianTip.h"
#include "ui/instances/bosses/MyBossInfo.h"
#include "ui/instances/bosses/SelmMiJing.h"
#include "ui/instances/bosses/ShiJieBossXinXi.h"
#include "ui/instances/bosses/ShiKongLieHenInfo.h"
#include "ui/instances/bosses/SuoYaoTa.h"
#include "ui/instances/bosses/SuoYaoTaXinxi.h"
#include "ui/instances/bosses/hub/BossJiZhan.h"

namespace instances {

void installBosses() {
    hints::HintCategories::getme().add("boss", {.icon = "main_bossccha_btn"});
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<BossJiZhan>("BossJiZhan", {.createdBy = noCode, .shortcuts = {{}, {.codes = {"20"}, .wish = {.page = "wild"}}}});
    dialogs.add<BuyItemInfo>("BuyItemInfo", {.samples = {{.wish = {.argument = "8101,30"}}}});
    dialogs.add<MyBossInfo>("MyBossInfo", {.layer = Layer::panels});
    dialogs.add<BossCopy>("BossCopy");
    dialogs.add<BossInfo>("BossInfo", {.layer = Layer::panels});
    dialogs.add<DiXiaGongDianTip>("DiXiaGongDianTip", {.layer = Layer::panels});
    dialogs.add<SuoYaoTa>("SuoYaoTa");
    dialogs.add<SuoYaoTaXinxi>("SuoYaoTaXinxi", {.layer = Layer::panels});
    dialogs.add<ShiJieBossXinXi>("ShiJieBossXinXi", {.layer = Layer::panels});
    dialogs.add<SelmMiJing>("SelmMiJing");
    dialogs.add<ShiKongLieHenInfo>("ShiKongLieHenInfo", {.layer = Layer::panels});
}

}
