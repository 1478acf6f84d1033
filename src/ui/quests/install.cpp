/*
 * Sets up the quest models first and then the quest panels and dialogs, partly through the install
 * functions of the subfolders.
 */
#include "ui/quests/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/quests/models.h"
#include "ui/quests/prestige/FameTaskDialog.h"
#include "ui/quests/repeated/install.h"
#include "ui/quests/talk/installTalk.h"
#include "ui/quests/timed/install.h"
#include "ui/quests/tracker/StrongerGuidePanel.h"
#include "ui/quests/tracker/questpanel.h"

namespace quests {

void install() {
    installModels();
    installTalk();
    // These two are added as parts of "control", not as dialogs of their own.
    Q8UIManager::getme().addPart<questpanel>("control");
    Q8UIManager::getme().addPart<StrongerGuidePanel>("control");
    installTimedQuests();

    installRepeatedQuests();
    Q8UIManager::getme().add<FameTaskDialog>("FameTaskDialog");
}

}
