#include "game/combat/skills/autoCasting.h"

#include "game/combat/skills/SkillUtils.h"
#include "game/creatures/MsgProc_Cret.h"
#include "game/creatures/PlayerActions.h"
#include "game/login/Session.h"
#include "game/map/gamemap.h"
#include "game/script/Ordered.h"
#include "game/script/Questions.h"
#include "game/settings/UserSettings.h"

namespace combat {

namespace {

using namespace skillIds;

// A stance is a skill that each cast turns on or off. The player has its buff while it is on.
struct Stances : Scope, One<Stances, Lifetime::role> {
    Stances() {
        listen(Session::getme().admitted, [this] { // the connection may have been lost together with a cast
            for (const auto& [skill, choice] : chosen)
                if (const auto on = choice.unanswered()) waiting.emplace(skill, *on);
            chosen.clear();
        });
        listen(MsgProc_Cret::getme().stageReady, [this] {
            for (const auto& [skill, on] : std::exchange(waiting, {})) choose(skill, on);
        });
    }
    void choose(int skill, bool on) {
        const MainPlayer* player = MainPlayer::live();
        if (!player) return;
        if (!TcpSock::getme().isOpen() || !gamemap::getme().boisready) { // the server tells the buffs on the way back
            waiting[skill] = on;
            return;
        }
        const bool isOn = chosen[skill].soon(player->m_BuffMap.contains(skill));
        chosen[skill] = on;
        if (isOn != on) PlayerActions::getme().sendfight(skill, player, true);
    }
    std::map<int, Ordered<bool>> chosen;
    std::map<int, bool> waiting; // chosen without a connection, or on one that was lost
};

void switchOnTheServer(int skill, bool on) {
    if (skill == SKILL_PIERCE || skill == SKILL_SWEEP) Stances::getme().choose(skill, on);
    else if (isCastContinuously(skill) && SkillUtils::isMasteredMagic(skill))
        Questions::getme().orderAtEnd(ThisRole::getme(), stSkillSetCmd{.dwMagicId = skill, .boContinuousCasting = on});
}

}

void switchMagic(int skill, bool on) {
    if (!UserSettings::hasAutoSwitch(skill)) return;
    switchOnTheServer(skill, on);
    UserSettings& settings = UserSettings::getme();
    if (isSummonSkill(skill)) {
        settings.change([skill](UserSettings::Record& record) {
            record.auto3005 = skill == SKILL_SUMMONBEAST;
            record.auto3010 = skill == SKILL_SUMMONSPIRIT;
        });
    } else {
        settings.setAuoSkill(skill, on);
    }
    settings.send();
}

void skillMatered(int skill) {
    if (skill != SKILL_FIREWALL && skill != SKILL_POISON) switchMagic(skill, true);
}

}
