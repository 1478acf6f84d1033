#include "game/quests/models.h"

#include "game/creatures/roleModels.h"
#include "game/quests/AutoQuest.h"
#include "game/quests/MeritReminder.h"
#include "game/quests/QuestMarks.h"
#include "game/quests/Quests.h"
#include "game/quests/arrivalGuides.h"

namespace quests {

void installModels() {
    Quests::listenToServer();
    QuestMarks::install();
    installArrivalGuides();
    keepRoleModels<Quests, AutoQuest, MeritReminder>();
}

}
