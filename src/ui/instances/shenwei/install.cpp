/*
 * Registers the three ShenWei dialogs and holds back the entry during two main quests.
 */
#include "ui/instances/shenwei/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/quests/Quests.h"
#include "ui/instances/shenwei/shenWeiDialogs.h"

namespace instances {

void installShenWei() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    // Reads the main quest when a message comes, not at registration, so the entry opens once the
    // quest is neither 721 nor 725.
    const auto noQuestComesFirst = [](const ScriptMsg&) {
        constexpr int questsThatComeFirst[] = {721, 725};
        return std::ranges::count(questsThatComeFirst, quests::Quests::getme().MainquestID()) == 0;
    };
    dialogs.add<ShenWeiMoYu>("ShenWeiMoYu", {.allow = noQuestComesFirst});
    dialogs.add<ShenWeiShiZhe>("ShenWeiShiZhe");
    dialogs.add<ShenWeiCopyDialog>("ShenWeiCopyDialog", {.layer = Layer::panels});
}

}
