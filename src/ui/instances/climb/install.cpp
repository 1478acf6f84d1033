#include "ui/instances/climb/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/instances/climb/ChuangTianGuan.h"
#include "ui/instances/climb/ChuangTianGuanXinXi.h"

namespace instances {

void installClimbingTrial() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    const auto openBoosts = [] { ChuangTianGuanXinXi::getme().get<Q8Button>(48).callclick(); };
    dialogs.add<ChuangTianGuan>("ChuangTianGuan");
    dialogs.add<ChuangTianGuanXinXi>("ChuangTianGuanXinXi",
                                     {.layer = Layer::panels, .samples = {{}, {.name = "boosts", .prepare = openBoosts}}});
}

}
