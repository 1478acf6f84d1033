#include "ui/instances/valley/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/script/DialogCommands.h"
#include "ui/instances/valley/DravelGu.h"
#include "ui/instances/valley/valleyEntries.h"

namespace instances {

void installValley() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    const auto askForAGuard = [] { DravelGu::getme().get<Q8Button>(76).callclick(); };
    dialogs.add<DravelGu>(
        "DravelGu", {.outlivesMap = true,
                     .layer = Layer::panels,
                     .samples = {{}, {.name = "study", .wish = {.page = "study"}}, {.name = "buy", .prepare = askForAGuard}}});
    dialogs.add<DravelGuDialog>("DravelGuDialog");
    dialogs.add<DravelGuJieShu>("DravelGuJieShu");

    // Ignores code 30, for which the panel would otherwise be created.
    DialogCommands::getme().claim({.name = "DravelGu", .code = "30", .early = true}, [](const ScriptMsg&) {});
}

}
