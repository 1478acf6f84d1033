/*
 * Registers the battlefield's dialogs with the dialog manager under the names by which the
 * server's scripts open them. Options set a layer, samples or survival of a map change where a
 * dialog needs them.
 */
#include "ui/instances/battlefield/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/instances/battlefield/KuaFuZhanChang.h"
#include "ui/instances/battlefield/battleDialogs.h"

namespace instances {

void installBattlefield() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    const auto tapping = [](int button) {
        // The button is captured by value, because the inner function runs after `tapping` has
        // returned.
        return [button] {
            KuaFuZhanChang::getme().show();
            KuaFuZhanChang::getme().get<Q8Button>(button).callclick();
        };
    };
    dialogs.add<KuaFuZhanChang>(
        "KuaFuZhanChang",
        {.samples = {{}, {.name = "ranking", .prepare = tapping(7)}, {.name = "rules", .prepare = tapping(42)}}});
    dialogs.add<KuaFuZhanChangJinggao>("KuaFuZhanChangJinggao");
    dialogs.add<KuaFuZhanChangXinxi>("KuaFuZhanChangXinxi", {.layer = Layer::panels});
    dialogs.add<KuaFuZhanChangFuhuo>("KuaFuZhanChangFuhuo");
    dialogs.add<KuaFuZhanChangJieshu>("KuaFuZhanChangJieshu", {.outlivesMap = true}); // so the reward can still be claimed
}

}
