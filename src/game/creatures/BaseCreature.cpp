#include "game/creatures/BaseCreature.h"

#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/MagicInfo.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/NPC.h"
#include "game/map/MapCamera.h"
#include "game/map/gamemap.h"

using namespace enumCreature;

namespace {
constexpr int rushCells = 3;
constexpr std::size_t usualBacklog = 4, longestBacklog = 8;
constexpr Milliseconds grudge = 60s;

int sign(int n) { return (n > 0) - (n < 0); }
bool isMove(const BaseCreature::Action& action) { return std::holds_alternative<AvaterMoveDecoder>(action); }
}

BaseCreature::BaseCreature(Type type) : m_nType(type) { m_MsgList.reserve(usualBacklog); }

// Who it is

bool BaseCreature::belongsToMainPlayer() const {
    const MainPlayer* player = MainPlayer::live();
    return m_nMasterTmpID != 0 && player && m_nMasterTmpID == player->id();
}

void BaseCreature::enterSight(const Sighting& seen) {
    describe(seen);
    appear(seen.id, cellOf(seen.location), seen.dir, seen.dead);
}

void BaseCreature::describe(const Sighting& seen) {
    setLevel(seen.level);
    featureChanged(seen.feature);
    HealthChange(seen.health);
    if (boss) m_ownerboss = seen.ownerName;
    setName(boss ? seen.showName : seen.name);
}

void BaseCreature::appear(CreatureId itsId, MapCell cell, int direction, bool dead) {
    tmpId = itsId;
    m_MsgList.clear();
    place(cell, direction);
    setDead(dead);
    if (dead) motion.skipToEnd();
}

void BaseCreature::featureChanged(const CreatureFeature& feature) {
    set(m_nType, int{feature.btCretType}, lookChanged);
    set(m_dwCretTypeId, feature.cretTypeId, lookChanged);
    set(m_nDress, dressOf(feature.Feature), lookChanged);
    set(boss, isMonster() && mydb_gamecfg::getme().monster(m_dwCretTypeId).isboss == 1, lookChanged);
    retime(); // standing never ends, so it would keep the timing of the old look
    m_nAudioAudioId = feature.monsterAudioId;
    changeGroupId(feature.groupId, feature.isGroupMaster);
    changeTitleId(feature.nTitleId);
    set(m_nGuildID, feature.guildId, plateChanged);
    set(m_nGuildWarID, int{feature.btBattleCamp}, plateChanged);
    set(m_nMasterTmpID, feature.masterId, plateChanged);
    setBossRefreshTime(feature.bossRefreshTime);
    changeAppearanceStatus(feature.n_bo_AllFeature);
}

void BaseCreature::setName(std::string_view name) {
    if (m_dwCretTypeId != NPC::statueId) return set(m_szName, std::string{name}, plateChanged);
    const Fields<','> parts{name};
    set(m_szName, parts[0], plateChanged);
    setGuildName(parts[1]);
}

void BaseCreature::changeGroupId(u32 group, bool isGroupMaster) {
    set(m_nGroupID, group, plateChanged);
    set(leadsGroup, isGroupMaster, plateChanged);
}

// How it is

float BaseCreature::alpha() const { return has(stCretFeature::STATE_Yinshen) ? 0.5f : gamemap::getme().alphaOn(standsOn); }

bool BaseCreature::foughtMainPlayerLately() const { return Clock::getme().now() - lastRelate2Me < grudge; }

void BaseCreature::setBossRefreshTime(u32 seconds) {
    set(respawn, seconds > 0 ? Clock::getme().now() + std::chrono::seconds{seconds} : 0ms, statusChanged);
}

// Where it is

void BaseCreature::face(MapCell other) {
    if (other != standsOn) setDir(standsOn.directionTo(other));
}

void BaseCreature::place(MapCell cell, int direction) {
    std::erase_if(m_MsgList, isMove);
    setDir(direction);
    goesTo = cell;
    if (isMoving()) enter(STATE_STAND);
    arrive();
}

void BaseCreature::moveTo(MapCell cell, State how) {
    goesTo = cell;
    SetMotionFrame(how);
}

void BaseCreature::arrive() {
    const bool another = standsOn != goesTo;
    set(standsOn, goesTo, cellChanged);
    locate();
    if (another) cameToCell();
}

// A move glides its own number of cells towards its end, however far away that is, and lands there.
void BaseCreature::locate() {
    Point at = centreOfCell(standsOn) - Point{0, lift};
    if (isMoving()) {
        const double cells = motion.progress() * (nState() == STATE_RUSH ? rushCells : 1);
        const auto glide = [cells](int way, int cellSize) { return float(sign(way) * int(cells * cellSize + 0.5)); };
        at = at + Point{glide(goesTo.x - standsOn.x, CELL_WITDH), glide(goesTo.y - standsOn.y, CELL_HEIGHT)};
    }
    set(drawnAt, at, pointChanged);
}

// What it does

bool BaseCreature::isIdle() const { return nState() == STATE_STAND || nState() == STATE_HOLD || nState() == STATE_BEATEN; }

void BaseCreature::retime() { motion.retime(getMotionInfo().of(nState(), m_boEffectDir)); }

void BaseCreature::SetMotionFrame(State state) {
    if (!isDead() || Motion::liesDead(state)) enter(motionFor(state));
}

void BaseCreature::strike(State fightOrMagic, int skill) {
    m_nEffectId = skill;
    if (const stMagicStartInfo* effect = MagicInfo::getme().start.find(skill)) m_boEffectDir = effect->dir;
    if (skillIds::isHitSkill(skill)) m_nNowHitEffectID = skill;
    SetMotionFrame(fightOrMagic);
}

void BaseCreature::enter(State state) {
    const Milliseconds now = Clock::getme().now();
    const bool stops = isMoving() && !Motion::moves(state);
    if (isDead() != Motion::liesDead(state)) changes |= cellChanged;
    motion.begin(state, getMotionInfo().of(state, m_boEffectDir), now);
    changes |= pictureChanged | motionBegan;

    if (isMoving()) m_nStartMoveTime = motion.beganAt();
    if (state == STATE_RUN) m_boBeginRun = !m_boBeginRun;
    if (state == STATE_FIGHT) m_nStartHitTime = now;
    if (state == STATE_MAGIC) m_nStartMagicTime = now;
    if (isDead()) {
        m_MsgList.clear();
        HealthChange({0, points.m_nMaxHp, points.m_nMp, points.m_nMaxMp});
    }
    if (stops) arrive(); // also when it is cut short: for the server it is there already
}

void BaseCreature::setDead(bool dead) { enter(dead ? STATE_DIE : STATE_STAND); }

void BaseCreature::update(Milliseconds now) {
    const int shown = frameIndex();
    const bool over = motion.advance(now, {.spedUp = has(stCretFeature::STATE_SPEEDUP),
                                           .slowed = has(stCretFeature::STATE_SpeedSlow),
                                           .hurried = !m_MsgList.empty() && !isPet()});
    if (frameIndex() != shown) changes |= pictureChanged;
    if (over) endMotion();
    else if (isMoving()) locate();
}

void BaseCreature::endMotion() {
    enter(restingState());
    ProcessPackage();
}

// What the server says

void BaseCreature::pushDelayMsg(const Action& action) {
    if (isDead()) return;
    m_MsgList.push_back(action);
    motion.breakStride(); // if it has come late, those that follow have so much more time
    ProcessPackage();
}

// One action at a time. An attack waits for what is running, unless attacks come faster than they can be played; a move cuts it short.
// So nobody falls far behind the server.
void BaseCreature::ProcessPackage() {
    if (m_MsgList.empty()) return;
    const Action next = m_MsgList.front();
    if (!isIdle()) {
        if (m_MsgList.size() <= longestBacklog && !(isMove(next) && lagsBehind())) return;
        enter(STATE_STAND);
        arrive();
    }
    m_MsgList.erase(m_MsgList.begin());
    if (isMove(next)) OnMove(std::get<AvaterMoveDecoder>(next));
    else OnMagic(std::get<AvatorMagicDecoder>(next));
}

// A step that is nearly over is finished. That evens out steps that come a little early, as messages do.
bool BaseCreature::lagsBehind() const {
    if (!isMoving()) return true;
    const MapCell way = goesTo - standsOn;
    const float nearEnough = way.x == 0 ? 8 : way.y == 0 ? 12 : 14;
    const Point rest = centreOfCell(goesTo) - Point{0, lift} - drawnAt;
    return std::hypot(rest.x, rest.y) >= nearEnough;
}

void BaseCreature::OnMove(const AvaterMoveDecoder& m) {
    const MapCell to = cellOf(m.location);
    if (m.moveerrorcode != 0) {
        place(to, m.dir);
        SetMotionFrame(STATE_STAND);
        return ProcessPackage();
    }
    goesTo = to;
    setDir(m.dir);
    switch (m.btMoveType) {
    case MoveType::step:
        if (m.btmovesetp != 0) SetMotionFrame(isMonsterPlayer() ? STATE_RUN : STATE_WALK);
        return;
    case MoveType::rush: return SetMotionFrame(STATE_RUSH);
    case MoveType::pushedBack: return SetMotionFrame(STATE_BACK);
    case MoveType::run: return SetMotionFrame(STATE_RUN);
    }
}

void BaseCreature::OnMagic(const AvatorMagicDecoder& m) {
    setDir(m.btDirect);
    strike(m.nMagicId == skillIds::SKILL_PLAIN || skillIds::isHitSkill(m.nMagicId) ? STATE_FIGHT : STATE_MAGIC, m.nMagicId);
}

void BaseCreature::OnSpell(const AvatorSpellDecoder& m) {
    if (m.btDir != AvatorSpellDecoder::keepsDirection) setDir(m.btDir);
}

void BaseCreature::OnBeaten(const AvaterBeatenDecoder& m, BaseCreature* attacker) {
    if (attacker && (attacker->isPet() || attacker->isHero())) {
        const Milliseconds now = Clock::getme().now();
        if (attacker->belongsToMainPlayer()) lastRelate2Me = now;
        else if (isMainPlayer() || belongsToMainPlayer()) lastRelate2Me = attacker->lastRelate2Me = now;
    }
    if (m.nDamageType != AvaterBeatenDecoder::miss) HealthChange({m.nHp, m.nMaxhp, points.m_nMp, points.m_nMaxMp});
    if (nState() == STATE_STAND || nState() == STATE_HOLD) SetMotionFrame(STATE_BEATEN);
}
