#include "game/combat/autoplay/targeting.h"

#include "engine/config/BdfManager.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/combat/autoplay/DeadEnds.h"
#include "game/creatures/CreatureManager.h"
#include "game/map/gamemap.h"
#include "game/script/notice.h"

namespace combat {

using namespace enumCreature;

namespace {

constexpr i64 huntListRange = 144, attackButtonRange = 64, switchRange = 1000;

struct PkRule {
    PkModel mode;
    bool spares;
};

bool anySpares(int pkMode, std::initializer_list<PkRule> rules) {
    return std::ranges::any_of(rules, [pkMode](PkRule rule) { return rule.mode == pkMode && rule.spares; });
}

Allegiance allegianceOf(const BaseCreature& creature) {
    const auto* human = dynamic_cast<const Player*>(&creature);
    return {creature.groupId(), creature.guildId(), creature.guildWarId(), human && i32(human->pkValue()) > 0};
}

void tellOfPeaceMode() {
    if (MainPlayer::getme().m_nPKModel == PKMODEL_PEACEMODE) notice("您设置的攻击模式导致你无法攻击玩家！");
}

bool isPrey(const BaseCreature& creature) {
    return !creature.belongsToMainPlayer() && creature.name() != CreatureManager::guildCrystal &&
           !DeadEnds::getme().contains(creature.newCell());
}

struct PlayerHuntMaps : One<PlayerHuntMaps, Lifetime::run> {
    const std::vector<int> ids = textNumbers("autoPlayerMap", 1);
};

bool isAutoAttPlayerMap() { return std::ranges::count(PlayerHuntMaps::getme().ids, gamemap::getme().m_nMapID) > 0; }

}

bool huntSpares(int pkMode, Allegiance own, Allegiance other) {
    return anySpares(pkMode, {{PKMODEL_PEACEMODE, true},
                              {PKMODEL_TEAMMODE, own.team == other.team},
                              {PKMODEL_GUILDMODE, own.guild == other.guild},
                              {PKMODEL_GUILDWARMODE, own.camp == other.camp}});
}

bool attackSpares(int pkMode, Allegiance own, Allegiance other) {
    if (own.camp != 0 && own.camp == other.camp) return true; // in every mode
    return anySpares(pkMode, {{PKMODEL_PEACEMODE, true},
                              {PKMODEL_TEAMMODE, own.team != 0 && own.team == other.team},
                              {PKMODEL_GUILDMODE, own.guild != 0 && own.guild == other.guild},
                              {PKMODEL_GOODANDEVILMODE, !other.isEvil}});
}

bool mayAttack(const BaseCreature& other) {
    const MainPlayer& player = MainPlayer::getme();
    return !other.isPlayer() || !attackSpares(player.m_nPKModel, allegianceOf(player), allegianceOf(other));
}

bool isCantAtt(bool bofromct) {
    const BaseCreature* target = MainPlayer::getme().hitTarget();
    if (!target) return !bofromct;
    if (mayAttack(*target)) return true;
    tellOfPeaceMode();
    return false;
}

BaseCreature* getAutoAttactTarget(i64 range) {
    const CreatureManager& creatures = CreatureManager::getme();
    if (isAutoAttPlayerMap()) {
        const MainPlayer& player = MainPlayer::getme();
        return creatures.GetNearByPlayerTarget(range, [&](const BaseCreature& other) {
            return isPrey(other) && !huntSpares(player.m_nPKModel, allegianceOf(player), allegianceOf(other));
        });
    }
    BaseCreature* monster = creatures.nearestMonster(range, isPrey);
    if (!monster) AutoPlay::getme().requestServerForMonster();
    return monster;
}

bool takeAutoTarget() {
    MainPlayer& player = MainPlayer::getme();
    BaseCreature* prey = getAutoAttactTarget();
    player.setHitTarget(prey);
    if (prey) player.m_boAutoBattle = true; // becoming the target engages only a monster
    return prey != nullptr;
}

BaseCreature* nearestHunted() {
    return CreatureManager::getme().GetNearByTargetByName(AutoPlay::getme().m_sFindMonster, huntListRange, isPrey);
}

void AutoAttack() {
    MainPlayer& player = MainPlayer::getme();
    if (player.hitTarget()) return;
    BaseCreature* selected = player.selected();
    player.setHitTarget(selected && !selected->isDead() ? selected : CreatureManager::getme().GetNearByTarget(attackButtonRange));
}

void setAutoSelectTarget(Type type) {
    MainPlayer& player = MainPlayer::getme();
    const CreatureManager& creatures = CreatureManager::getme();
    player.setHitTarget(nullptr);
    if (type != TYPE_PLAYER) return player.setHitTarget(creatures.GetNearByMonTarget(switchRange, &BaseCreature::isMonster));

    player.select(nullptr);
    if (creatures.GetNearByPlayerTarget(switchRange)) tellOfPeaceMode();
    player.setHitTarget(creatures.GetNearByPlayerTarget(switchRange, mayAttack));
}

}
