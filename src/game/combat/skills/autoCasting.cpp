#include "game/combat/skills/autoCasting.h"

#include "game/combat/skills/SkillUtils.h"
#include "game/creatures/PlayerActions.h"
#include "game/login/Session.h"
#include "game/script/Questions.h"
#include "game/settings/UserSettings.h"

namespace combat {

namespace {

using namespace skillIds;

void toggleStance(int skill, bool on);

// The stances that were chosen while the connection was lost. They are cast after the server has sent the buffs again.
struct ChosenStances : Scope, One<ChosenStances, Lifetime::role> {
    ChosenStances() {
        listen(Session::getme().progressChanged, [this](Progress now) {
            if (now == PROG_GAME) after(1s, [this] { settle(); });
        });
    }
    void settle() {
        for (const auto& [skill, on] : std::exchange(chosen, {})) toggleStance(skill, on);
    }
    std::map<int, bool> chosen;
};

// A stance is a skill that each cast turns on or off. The player has its buff while it is on.
void toggleStance(int skill, bool on) {
    if (!TcpSock::getme().isOpen()) {
        ChosenStances::getme().chosen[skill] = on;
        return;
    }
    const MainPlayer* player = MainPlayer::live();
    if (player && player->m_BuffMap.contains(skill) != on) PlayerActions::getme().sendfight(skill, player, true);
}

void switchOnTheServer(int skill, bool on) {
    const bool repeats = skill == SKILL_FIREBLOW || skill == SKILL_HEAVYBLOW || skill == SKILL_SHIELD;
    if (skill == SKILL_PIERCE || skill == SKILL_SWEEP) toggleStance(skill, on);
    else if (repeats && SkillUtils::isMasteredMagic(skill))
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
