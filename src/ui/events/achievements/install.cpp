/*
 * Registers the "cj" hints and the achievement dialog, naming 200 and 201 as its early gate and
 * giving one plain sample and one of the fame page.
 */
#include "ui/events/achievements/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hints/HintCategories.h"
#include "ui/events/achievements/AchievementDialog.h"

namespace events {

void installAchievements() {
    hints::HintCategories::getme().add("cj");
    Q8UIManager::getme().add<AchievementDialog>(
        "AchievementDialog", {.earlyGate = {"200", "201"}, .samples = {{}, {.name = "fame", .wish = {.page = "fame"}}}});
}

}
