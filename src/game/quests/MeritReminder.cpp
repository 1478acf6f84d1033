#include "game/quests/MeritReminder.h"

#include "engine/component/Q8UIManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/roleModels.h"
#include "game/hud/Hud.h"
#include "game/map/MapLoader.h"
#include "game/quests/Quests.h"

namespace quests {

MeritReminder::MeritReminder() {
    scope.listen(Quests::getme().updated, [this](const stQuestInfo& quest, Quests::News) {
        if (quest.questtype != RANDOMSTARQUEST_ID) return;
        stop();
        if (quest.queststatus == QUESTCOMPLETED && !ReminderChoice::getme().BoCheckselect) wait();
    });
    // The 10 s begin again on each map, because an instance hides the quest rows only when its panel opens.
    scope.listen(MapLoader::getme().drawn, [this] {
        if (due.running()) wait();
    });
    onRelogin(scope, [this] { stop(); });
}

void MeritReminder::wait() {
    stop();
    due = scope.every(1s, [this](int seconds) {
        if (seconds < 10 || MapLoader::getme().boIsChangeMap()) return;
        if (MainPlayer::getme().isDead()) return; // it would cover the buttons of the revival
        // An instance hides the quest rows. The reminder's button would lead him out of a fight there, and leaving would close it.
        if (!hud::Hud::getme().shown().questArea) return wait();
        stop();
        openDialog("GongXunTasktips");
    });
}

}
