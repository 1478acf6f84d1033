#include "game/combat/hits/hits.h"

#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/combat/hits/FloatingNumbers.h"
#include "game/combat/hits/records.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/MsgProc_Cret.h"
#include "game/script/notice.h"
#include "game/settings/UserSettings.h"

namespace combat {

namespace {

// How much a change of life concerns the player.
enum class Concern {
    own,       // it always gets a number
    companion, // one number in a while
    others     // the same, unless the settings hide them
};

bool getsNumber(const BaseCreature& creature, Concern concern) {
    constexpr Milliseconds pause = 100ms;
    if (concern == Concern::own) return true;
    if (Clock::getme().now() - creature.m_lastHealthChangeTime < pause) return false;
    return concern == Concern::companion || !settinginfo().blockOtherHarm;
}

Concern concernOfHit(const BaseCreature& victim, const BaseCreature* attacker) {
    if (victim.isMainPlayer() || victim.belongsToMainPlayer() || (attacker && attacker->isMainPlayer())) return Concern::own;
    return attacker && attacker->belongsToMainPlayer() ? Concern::companion : Concern::others;
}

Concern concernOfChange(const BaseCreature& creature) {
    if (creature.isMainPlayer()) return Concern::own;
    return creature.belongsToMainPlayer() ? Concern::companion : Concern::others;
}

void showHit(const AvaterBeatenDecoder& m) {
    const CreatureManager& creatures = CreatureManager::getme();
    BaseCreature* victim = creatures.find(m.dwTmpId);
    if (!victim || !getsNumber(*victim, concernOfHit(*victim, creatures.find(m.dwAcTmpID)))) return;
    FloatingNumbers& numbers = FloatingNumbers::getme();
    numbers.HealthShowChange(*victim, -i64{m.npower}, m.nDamageType);
    if (m.nAddDamage != 0) numbers.HealthShowChange(*victim, -i64{m.nAddDamage}, HEALTH_TYPE_OVERAWE);
}

void onLifeChange(const LifeOrMagicChangeDecoder& m) {
    BaseCreature* creature = CreatureManager::getme().Get(m.dwtempid);
    if (!creature) return;
    if ((m.btIsInFight & m.showsNumber) && m.nChangeHP != 0 && getsNumber(*creature, concernOfChange(*creature)))
        FloatingNumbers::getme().HealthShowChange(*creature, -i64{m.nChangeHP});
    creature->HealthChange({m.nNowHP, m.nMaxHP, m.nNowMP, m.nMaxMP});
}

void tellRefusedAttack(const AvatorMagicDecoder& m) {
    constexpr int lacksMagic = 2; // the only refusal that is shown
    const BaseCreature* actor = m.btErrorCode == lacksMagic ? CreatureManager::getme().find(m.dwTempId) : nullptr;
    if (actor && actor->isMainPlayer() && mydb_gamecfg::getme().magic.find(m.nMagicId, 1)) notice(text("magicerror", lacksMagic));
}

}

void listenToHits() {
    MsgProc_Cret& messages = MsgProc_Cret::getme();
    messages.onItsMap(showHit); // after the creature's own handler, which has made both creatures
    messages.onItsMap(onLifeChange);
    messages.onItsMap(tellRefusedAttack);
}

}
