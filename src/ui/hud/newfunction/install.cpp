#include "ui/hud/newfunction/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/hud/newfunction/NewfunctionIcon.h"

namespace hud {

void installNewFunctions() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    // Kept: it may be hidden while it still has a guide to start.
    dialogs.add<NewfunctionIcon>("NewfunctionIcon",
                                 {.createdBy = noCode,
                                  .keep = true,
                                  .samples = {{.wish = {.argument = "1"}}, {.name = "waiting", .wish = {.argument = "5"}}}});
    dialogs.add<NewFunction_hero>("NewFunction_hero", {.createdBy = noCode, .samples = {{.wish = {.argument = "20"}}}});
}

}
