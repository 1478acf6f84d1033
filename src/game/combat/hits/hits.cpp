/*
 * Turns the server's messages about hits, changed health and refused attacks into floating
 * numbers, new health values and a notice. `listenToHits` connects the three handlers. The first
 * two ask `getsNumber` before they show anything, and it reads the time that `HealthShowChange`
 * leaves on the creature.
 */
#include "game/combat/hits/hits.h"

#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/combat/hits/FloatingNumbers.h"
#include "game/combat/hits/records.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/MsgProc_Cret.h"
#include "game/script/notice.h"
#include "game/settings/UserSettings.h"

namespace combat {

namespace {

// The settings may hide numbers that don't concern the player, his hero or his pet.
bool getsNumber(const BaseCreature& creature, bool isOwn, const BaseCreature* companion) {
    constexpr Milliseconds pause = 100ms;
    if (isOwn) return true;
    // Two hits 60 ms apart on the same creature give one number here, but two if `isOwn` is true.
    if (Clock::getme().now() - creature.m_lastHealthChangeTime < pause) return false;
    return !settinginfo().blockOtherHarm || (companion && companion->belongsToMainPlayer());
}

// The player's own hits, and hits on him or what belongs to him, skip the pause and the setting.
void showHit(const AvaterBeatenDecoder& m, BaseCreature& victim, const BaseCreature* attacker) {
    const MainPlayer& player = MainPlayer::getme();
    if (!getsNumber(victim, &victim == &player || attacker == &player || victim.belongsToMainPlayer(), attacker)) return;
    FloatingNumbers& numbers = FloatingNumbers::getme();
    // Widened before the negation, because the lowest 32-bit value has no positive counterpart in
    // 32 bits.
    numbers.HealthShowChange(victim, -i64{m.npower}, m.nDamageType);
    // Not checked again: the call above has just restarted the pause, so `getsNumber` would refuse
    // this second number for other creatures.
    if (m.nAddDamage != 0) numbers.HealthShowChange(victim, -i64{m.nAddDamage}, HEALTH_TYPE_OVERAWE);
}

void onLifeChange(const LifeOrMagicChangeDecoder& m) {
    BaseCreature* creature = CreatureManager::getme().Get(m.dwtempid);
    if (!creature) return;
    // The creature is its own companion here, so the player's pet passes the setting but still
    // keeps the pause.
    if ((m.btIsInFight & m.showsNumber) && m.nChangeHP != 0 && getsNumber(*creature, creature->isMainPlayer(), creature))
        FloatingNumbers::getme().HealthShowChange(*creature, -i64{m.nChangeHP});
    // Health is updated even if no number is shown.
    creature->HealthChange({m.nNowHP, m.nMaxHP, m.nNowMP, m.nMaxMP});
}

void tellRefusedAttack(const AvatorMagicDecoder& m) {
    constexpr int lacksMagic = 2;
    const BaseCreature* actor = m.btErrorCode == lacksMagic ? CreatureManager::getme().find(m.dwTempId) : nullptr;
    // Without a row at level 1 the skill is unknown, and nothing is told.
    if (actor && actor->isMainPlayer() && mydb_gamecfg::getme().magic.find(m.nMagicId, 1)) notice(text("magicerror", lacksMagic));
}

struct HitMessages : Scope, One<HitMessages, Lifetime::run> {};

}

void listenToHits() {
    MsgProc_Cret& messages = MsgProc_Cret::getme();
    HitMessages::getme().listen(messages.beaten, showHit);
    messages.onItsMap(onLifeChange);
    messages.onItsMap(tellRefusedAttack);
}

}
