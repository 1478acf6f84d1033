#include "ui/combat/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/combat/hits/hits.h"
#include "game/combat/skills/QuickSlots.h"
#include "game/combat/skills/Skills.h"
#include "game/combat/spells/MagicManager.h"
#include "game/combat/state/stateMessages.h"
#include "game/creatures/skillIds.h"
#include "ui/widgets/MagicTips.h"

namespace combat {

void install() {
    Skills::listenToServer();
    QuickSlots::listenToServer();
    MagicManager::listenToServer();
    listenToHits();
    listenToCharacterState();
    listenToLookChanges();
    listenToWorldState();
    installAutoPlay();

    const auto describeBolt = [] {
        MagicTips::getme().describe(skillIds::SKILL_BOLT, 1);
        MagicTips::getme().setLocation(MagicTips::centred); // there is no icon to place it beside
    };
    Q8UIManager::getme().add<MagicTips>("MagicTips", {.layer = Layer::over, .samples = {{.prepare = describeBolt}}});
}

}
