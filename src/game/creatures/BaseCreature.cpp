/*
 * Keeps the look a creature was last told and plays its moves and strikes one after another.
 * Actions enter a queue through pushDelayMsg; playNextAction starts the first of them at once if
 * it may cut the current motion short, and otherwise update starts it when the creature is idle. A
 * dead creature queues nothing and is only moved.
 */
#include "game/creatures/BaseCreature.h"

#include "game/creatures/CreatureManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/map/gamemap.h"

using namespace enumCreature;

namespace {
// The first is just reserved space. The second is a limit: with 9 actions waiting, even an attack
// cuts in.
constexpr std::size_t usualBacklog = 4, longestBacklog = 8;

bool isMove(const BaseCreature::Action& action) { return std::holds_alternative<AvaterMoveDecoder>(action); }
}

BaseCreature::BaseCreature(Type type, const stSimpleFeature& look)
    : CreatureIdentity(type), told(stPlayerFeature{.common = {.btCretType = i8(type), .Feature = look}}) {
    queued.reserve(usualBacklog);
}

float BaseCreature::alpha() const { return has(stCretFeature::STATE_Yinshen) ? 0.5f : gamemap::getme().alphaOn(cell()); }

// Waiting actions hurry the current motion, except for pets. The queue is looked at after the
// advance, so the next action starts in the same update in which the last one ends.
void BaseCreature::update(Milliseconds now) {
    const Motion::Pace pace{.spedUp = has(stCretFeature::STATE_SPEEDUP),
                            .slowed = has(stCretFeature::STATE_SpeedSlow),
                            .hurried = !queued.empty() && !isPet()};
    advance(now, pace);
    if (!queued.empty() && isIdle()) playNextAction();
}

void BaseCreature::died() {
    // The creature must already be dead, or pushDelayMsg would queue the actions again. The queue
    // is emptied first because place() erases from it during this loop.
    for (const Action& dropped : std::exchange(queued, {})) pushDelayMsg(dropped); // the dropped moves still move the corpse
    setHp(0, health().m_nMaxHp);
}

// Coming into sight

void BaseCreature::enterSight(const Sighting& seen) {
    describe(seen);
    appear(seen.id, cellOf(seen.location), seen.dir, seen.dead);
}

void BaseCreature::describe(const Sighting& seen) {
    setLevel(seen.level);
    featureChanged(seen.feature);
    HealthChange(seen.health);
    if (isBoss()) m_ownerboss = seen.ownerName;
    setName(isBoss() ? seen.showName : seen.name);
}

void BaseCreature::appear(CreatureId itsId, MapCell cell, int facing, bool dead) {
    setId(itsId);
    // Actions from an earlier sighting must not be played from the new cell.
    queued.clear();
    place(cell, facing);
    setDead(dead);
    if (dead) skipDying();
}

void BaseCreature::featureChanged(const CreatureFeature& feature) {
    told = feature;
    takeIdentity(feature);
    retime(); // Standing never ends, so it would keep the timing of the old look.
    setBossRefreshTime(feature.bossRefreshTime);
    changeAppearanceStatus(feature.n_bo_AllFeature);
}

// The boss time is stored as seconds left at the moment of the message. It is worked out anew
// here, because featureChanged sets the respawn from it: told 60, after 20 seconds the copy holds
// 40, so a change of another field doesn't restart the countdown. A time that has passed gives 0.
CreatureFeature BaseCreature::toldFeature() const {
    CreatureFeature feature = told;
    feature.bossRefreshTime =
        u32(std::max(std::chrono::round<std::chrono::seconds>(respawnsAt() - Clock::getme().now()), 0s).count());
    return feature;
}

// Queued actions

void BaseCreature::pushDelayMsg(const Action& action) {
    if (isDead()) {
        if (const auto* m = std::get_if<AvaterMoveDecoder>(&action)) place(cellOf(m->location), m->dir);
        return;
    }
    queued.push_back(action);
    // Otherwise a step whose message came late would begin when the last step ended.
    breakStride();
    playNextAction();
}

// A move ends the current motion early, unless that is a step which is nearly over. An attack waits, unless the queue has grown
// too long.
void BaseCreature::playNextAction() {
    // A copy, since the entry is erased before it is played and place() may erase more.
    const Action next = queued.front();
    if (!isIdle()) {
        const bool cutsIn = queued.size() > longestBacklog || (isMove(next) && !isAboutToArrive());
        if (!cutsIn) return;
        cutMotionShort();
    }
    queued.erase(queued.begin());
    if (isMove(next)) OnMove(std::get<AvaterMoveDecoder>(next));
    else playStrike(std::get<AvatorMagicDecoder>(next));
}

// Moving

void BaseCreature::place(MapCell cell, int facing) {
    // A fixed position makes the waiting moves obsolete; waiting strikes stay.
    std::erase_if(queued, isMove);
    setDir(facing);
    standOn(cell);
}

void BaseCreature::OnMove(const AvaterMoveDecoder& m) {
    const MapCell to = cellOf(m.location);
    // With an error code the creature is put on the cell in the message without walking, and its
    // waiting moves are dropped.
    if (m.moveerrorcode != 0) {
        place(to, m.dir);
        return SetMotionFrame(STATE_STAND);
    }
    headFor(to);
    setDir(m.dir);
    switch (m.btMoveType) {
    case MoveType::step:
        // A step count of 0 starts no motion.
        if (m.btmovesetp != 0) SetMotionFrame(isMonsterPlayer() ? STATE_RUN : STATE_WALK);
        return;
    case MoveType::rush: return SetMotionFrame(STATE_RUSH);
    case MoveType::pushedBack: return SetMotionFrame(STATE_BACK);
    case MoveType::run: return SetMotionFrame(STATE_RUN);
    }
}

// Fighting

void BaseCreature::playStrike(const AvatorMagicDecoder& m) {
    const bool isBlow = m.nMagicId == skillIds::SKILL_PLAIN || skillIds::isHitSkill(m.nMagicId);
    setDir(m.btDirect);
    strike(isBlow ? STATE_FIGHT : STATE_MAGIC, m.nMagicId);
}

void BaseCreature::OnSpell(const AvatorSpellDecoder& m) {
    if (m.btDir != AvatorSpellDecoder::keepsDirection) setDir(m.btDir);
}

void BaseCreature::OnBeaten(const AvaterBeatenDecoder& m, BaseCreature* attacker) {
    if (attacker && attacker->belongsToMainPlayer()) {
        if (!isPlayer()) noteFightWithMainPlayer(); // a player whom only the hero strikes isn't the main player's foe yet
    } else if (attacker && (isMainPlayer() || belongsToMainPlayer())) {
        // When the main player's side is struck, the attacker's master counts as a foe as well, so
        // a pet's blow also marks its owner.
        attacker->noteFightWithMainPlayer();
        if (BaseCreature* master = CreatureManager::getme().find(attacker->masterId())) master->noteFightWithMainPlayer();
    }
    if (m.nDamageType != AvaterBeatenDecoder::miss) setHp(m.nHp, m.nMaxhp);
    // Only a creature that stands or holds flinches, so a blow doesn't break off a move or strike.
    // This holds for a miss too, which changes no health.
    if (nState() == STATE_STAND || nState() == STATE_HOLD) SetMotionFrame(STATE_BEATEN);
    if (isMainPlayer() && m.nDamageType != AvaterBeatenDecoder::miss) MainPlayer::getme().hurt();
}
