#include "game/creatures/MainPlayer.h"

#include "game/creatures/CreatureManager.h"
#include "game/creatures/GuardPosts.h"
#include "game/creatures/SkillRanges.h"
#include "game/creatures/StepGate.h"
#include "game/login/Session.h"
#include "game/map/MapCamera.h"
#include "game/map/gamemap.h"
#include "game/script/Answers.h"

using namespace enumCreature;

namespace {
BaseCreature* inSight(CreatureId id) {
    const CreatureManager* creatures = CreatureManager::live();
    return id != 0 && creatures ? creatures->find(id) : nullptr;
}

// Whether the player keeps attacking the creature as soon as it is his target. He attacks other players only on request.
bool isFoughtAtSight(const BaseCreature& creature) { return creature.isMonster() || creature.isMonsterPlayer(); }
}

MainPlayer::MainPlayer() : Player(Session::getme().sex, Session::getme().job) {
    onRelogin(scope, [this] {
        isReturning = true;
        buffsChanged();
    });
    for (Watched<u32>* balance : {&m_dwMoney, &m_dwBindMoney, &m_dwGold, &m_dwBindGold})
        scope.listen(balance->changed, [](u32) { Answers::getme().told(); });
}

void MainPlayer::enterMap(const InitGameStageDecoder& m) {
    heroTmpId = 0;
    arriveAsTold(m);
}

void MainPlayer::arriveAsTold(const InitGameStageDecoder& m) {
    setName(m.szName);
    appear(m.dwTmpId, cellOf(m.location), isDirection(m.dir) ? m.dir : dir(), m.lifestate == 1);
    mark(everything);
}

void MainPlayer::enterSight(const Sighting& seen) {
    // The server may have sent the record before it knew the last steps. Then the character keeps his place.
    constexpr int longestLead = 5; // cells
    const bool isAhead = (nState() == STATE_RUN || StepGate::getme().awaitsAnswers()) && !isDead() && !seen.dead &&
                         newCell().stepsTo(cellOf(seen.location)) <= longestLead;
    if (isAhead) {
        describe(seen);
        NeigongChange(seen.nowNG, seen.maxNG);
    } else {
        Player::enterSight(seen);
    }
    if (std::exchange(isReturning, false)) returned(); // after a login, the server sends this record last
}

void MainPlayer::featureChanged(const CreatureFeature& feature) {
    const auto sides = [this] { return std::tuple{groupId(), guildId(), guildWarId()}; };
    const auto before = sides();
    const int vipBefore = vipLevel();
    Player::featureChanged(feature);
    if (sides() != before) CreatureManager::getme().setPlayerNameColor();
    lookTold();
    if (vipLevel() > vipBefore) vipRaised();
}

void MainPlayer::setLevel(int level) {
    Player::setLevel(level);
    AvatarBaseAbilityDecoder values = baseability;
    values.dwLevel = level;
    baseability = values;
    levelTold();
}

void MainPlayer::HealthChange(const CreatureHealth& now) {
    Player::HealthChange(now);
    healthTold();
}

void MainPlayer::setHeroInfo(const HeroInfoDecoder& m) {
    BoHerolvlchange |= currentHeroLvl > 0 && m.wHeroLvl > currentHeroLvl;
    if (currentHeroJob != m.btHeroJob) currentHeroJob = m.btHeroJob; // assigning an equal value would emit `changed` too
    if (const HeroValues* hero = heroOfJob(m.btHeroJob)) heroFightPower = hero->fightPower;
    currentHeroSex = m.btHeroSex;
    currentHeroLvl = m.wHeroLvl;
    currentHeroRLvl = m.btHeroRlvl;
    currentHeroDead = m.btHeroState != 0;
    m_nRLevel = m.btMainRlvl;
    m_btGmType = m.btGmLv;

    const int seconds = std::max(int(m.dwReliveTime), 0);
    currentHeroReliveTime = seconds;
    reliveCountdown.start(seconds, [this](int left) { currentHeroReliveTime = left; });
}

bool MainPlayer::CheckWalk_RunDelayTime() const {
    if (StepGate::getme().isClosed()) return false;
    const double share = has(stCretFeature::STATE_SpeedSlow) ? 1.5 : has(stCretFeature::STATE_SPEEDUP) ? 0.7 : 1;
    return (Clock::getme().now() - began.move).count() >= i64(double(stepTime().count()) * share);
}

void MainPlayer::beginStep() {
    headFor(GetFrontTitle(dir()));
    SetMotionFrame(STATE_RUN);
    StepGate::getme().stepped();
}

MapCell MainPlayer::GetFrontTitle(int direction, int distance) const {
    return isDirection(direction) ? cell().ahead(direction, distance) : cell();
}

BaseCreature* MainPlayer::selected() const { return inSight(selectedId); }
BaseCreature* MainPlayer::hitTarget() const { return inSight(targetId); }

void MainPlayer::setHitTarget(BaseCreature* creature, bool selects) {
    if (creature && gamemap::getme().isDVG_Map()) { // the player doesn't fight on this map
        if (creature->cretTypeId() == GuardPosts::cretTypeId) GuardPosts::getme().targeted(creature->id());
        return;
    }
    if (selects && (creature || !selected())) select(creature);
    const CreatureId next = creature ? creature->id() : 0;
    if (creature && next != targetId) m_boAutoBattle = isFoughtAtSight(*creature);
    targetId = next;
}

void MainPlayer::select(BaseCreature* creature) {
    const CreatureId next = creature ? creature->id() : 0;
    if (!creature) targetId = 0;
    if (next == selectedId) return;
    for (BaseCreature* concerned : {selected(), creature})
        if (concerned) concerned->mark(barsChanged);
    selectedId = next;
    m_boAutoBattle = creature && isFoughtAtSight(*creature);
    selectionChanged();
}

bool MainPlayer::canStrike(const BaseCreature& other) const {
    return &other != this && !other.isNPC() && !other.isDead() && !other.belongsToMainPlayer();
}

void MainPlayer::noteEntered(BaseCreature& creature) {
    if (creature.isHero() && creature.belongsToMainPlayer()) heroTmpId = creature.id();
    if (creature.isDead()) return noteDeath(creature);
    if (creature.id() == targetId) m_boAutoBattle = isFoughtAtSight(creature);
    if (isSelected(creature)) selectionChanged();
}

void MainPlayer::noteLeaving(const BaseCreature& creature) {
    if (creature.id() == heroTmpId) heroTmpId = 0;
    if (isSelected(creature) && creature.id() != targetId) select(hitTarget());
}

void MainPlayer::noteDeath(const BaseCreature& creature) {
    if (creature.id() == targetId) targetId = 0;
}

bool MainPlayer::MagicTargetIsInRange(const BaseCreature* other, int range) const {
    return other && other != this && other->name() != CreatureManager::guildCrystal &&
           newCell().stepsTo(other->newCell()) <= range;
}

int MainPlayer::nowSkillID() const {
    using namespace skillIds;
    const int ofItsJob = isWizzard() ? SKILL_BOLT : isTaoist() ? SKILL_TALISMAN : SKILL_BASE;
    return SkillRanges::getme().of(ofItsJob) ? ofItsJob : SKILL_BASE;
}

// The character has an ear one cell to its left and one to its right.
MainPlayer::Loudness MainPlayer::getdistance(Point sound) const {
    const auto heardAt = [&](float ear) {
        const Point way = sound - drawPoint() - Point{ear, 0};
        return std::max(0.f, 1 - std::hypot(way.x, way.y) / (10 * CELL_WITDH));
    };
    return {heardAt(-CELL_WITDH), heardAt(CELL_WITDH)};
}
