#include "ui/hud/newfunction/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/hud/newfunction/NewfunctionIcon.h"

namespace hud {

void installNewFunctions() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    // Nothing may close the hidden popup, because it may still have to start a guide.
    dialogs.add<NewfunctionIcon>("NewfunctionIcon",
                                 {.createdBy = noCode,
                                  .keep = true,
                                  .outlivesMap = true,
                                  .samples = {{.wish = {.argument = "1"}}, {.name = "waiting", .wish = {.argument = "5"}}}});
    dialogs.add<NewFunction_hero>("NewFunction_hero",
                                  {.createdBy = noCode, .outlivesMap = true, .samples = {{.wish = {.argument = "20"}}}});
}

}
