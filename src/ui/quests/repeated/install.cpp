#include "ui/quests/repeated/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/quests/repeated/GongXunTasktips.h"
#include "ui/quests/repeated/JingYingQuest.h"
#include "ui/quests/repeated/randomStarDialog.h"
#include "ui/quests/repeated/randomStarOver.h"

namespace quests {

void installRepeatedQuests() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<randomStarDialog>("randomStarDialog");
    dialogs.add<randomStarOver>("randomStarOver", {.createdBy = noCode});
    dialogs.add<GongXunTasktips>("GongXunTasktips", {.createdBy = noCode});
    dialogs.add<JingYingQuest>("JingYingQuest");
    dialogs.add<randomOverOneKey>("randomOverOneKey");
    randomStarDialog::listenToServer();
}

}
