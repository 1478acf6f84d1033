#include "game/quests/MeritReminder.h"

#include "engine/component/Q8UIManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/roleModels.h"
#include "game/quests/Quests.h"

namespace quests {

MeritReminder::MeritReminder() {
    scope.listen(Quests::getme().updated, [this](const stQuestInfo& quest, Quests::News) {
        if (quest.questtype != RANDOMSTARQUEST_ID) return;
        stop();
        if (quest.queststatus != QUESTCOMPLETED || ReminderChoice::getme().BoCheckselect) return;
        due = scope.every(1s, [this](int seconds) {
            if (seconds < 10 || MainPlayer::getme().isDead()) return; // it would cover the buttons of the revival
            stop();
            openDialog("GongXunTasktips");
        });
    });
    onRelogin(scope, [this] { stop(); });
}

}
