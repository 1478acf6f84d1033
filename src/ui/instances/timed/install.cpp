/*
 * Registers the dialogs of the timed events under the names that scripts use. The three entries
 * take the default options, while the three panels that accompany a running event go to the panel
 * layer.
 */
#include "ui/instances/timed/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/instances/timed/JiQingBiGuanXinXi.h"
#include "ui/instances/timed/JiaLanShenDianXinXi.h"
#include "ui/instances/timed/YeZhanAshvelXinXi.h"
#include "ui/instances/timed/timedEntries.h"

namespace instances {

void installTimedEvents() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<JiQingBiguan>("JiQingBiguan");
    dialogs.add<JiQingBiGuanXinXi>("JiQingBiGuanXinXi", {.layer = Layer::panels});
    dialogs.add<JiaLanShenDian>("JiaLanShenDian");
    dialogs.add<JinZhuFuben>("JinZhuFuben");
    dialogs.add<JiaLanShenDianXinXi>("JiaLanShenDianXinXi", {.layer = Layer::panels});
    dialogs.add<YeZhanAshvelXinXi>("YeZhanAshvelXinXi", {.layer = Layer::panels});
}

}
