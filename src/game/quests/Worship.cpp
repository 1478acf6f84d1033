#include "game/quests/Worship.h"

#include "game/combat/autoplay/AutoPlay.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/NPC.h"
#include "game/map/gamemap.h"
#include "game/travel/Travel.h"

namespace quests {

namespace {
BaseCreature* statueInSight() {
    const CreatureManager* creatures = CreatureManager::live();
    if (!creatures) return nullptr;
    for (BaseCreature* creature : creatures->NowProcessCreature())
        if (creature->isNPC() && creature->cretTypeId() == NPC::statueId) return creature;
    return nullptr;
}
}

Worship::Worship() {
    scope.listen(m_bNpcMsg_7002.changed, [this](bool) {
        looking.stop();
        statueWasInSight = false;
        if (m_bNpcMsg_7002) looking = scope.every(200ms, [this] { lookForStatue(); });
    });
}

bool Worship::go(const std::string& command) {
    BaseCreature* statue = gamemap::getme().m_nMapID == map ? statueInSight() : nullptr;
    if (!statue && !travel::isBesideNpc(NPC::statueId) && !travel::Travel::getme().excuteScript(command)) return false;
    combat::AutoPlay::getme().begin(combat::AutoPlay::Giver::player);
    PlayerController::getme().stop();
    if (statue) statue->onTouched();
    else m_bNpcMsg_7002 = true;
    return true;
}

void Worship::lookForStatue() {
    BaseCreature* statue = statueInSight();
    if (statue && !statueWasInSight) statue->onTouched();
    statueWasInSight = statue != nullptr;
}

}
