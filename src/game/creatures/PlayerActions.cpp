#include "game/creatures/PlayerActions.h"

#include "buildSettings.h"
#include "engine/config/BdfManager.h"
#include "engine/network/TcpSock.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/SkillRanges.h"
#include "game/creatures/pkModes.h"
#include "game/login/Session.h"
#include "game/map/gamemap.h"
#include "game/script/Answers.h"
#include "game/script/notice.h"

using namespace enumCreature;
using namespace skillIds;

namespace {

// The request has only 16 bits for each coordinate.
bool isWalkable(MapCell cell) { return cell == MapCell{u16(cell.x), u16(cell.y)} && gamemap::getme().checkcanwalkxy(cell); }

}

void PlayerActions::walkto(MapCell goal) {
    if (player.m_boLock() || player.isPetrifaction() || goal == player.cell()) return;
    player.face(goal);
    if (const auto way = canEnter(player.GetFrontTitle(player.dir())) ? player.dir() : findrunpath(player.dir())) {
        player.setDir(*way);
        SetMotionState(STATE_RUN);
    }
    walked();
}

bool PlayerActions::canEnter(MapCell cell) const {
    if (!isWalkable(cell)) return false;
    const BaseCreature* there = CreatureManager::getme().GetPlayerXY(cell);
    if (!there) return true;
    if (there->isNPC() && !there->belongsToMainPlayer()) return false;
    return gamemap::getme().checksafezonexy(player.cell(), there->isMonster() || there->isPet() || there->isHero());
}

std::optional<int> PlayerActions::findrunpath(int direction) const {
    for (const int turn : {1, 7, 2, 6}) {
        const int way = (direction + turn) % 8;
        const MapCell cell = player.GetFrontTitle(way);
        if (isWalkable(cell) && !CreatureManager::getme().GetPlayerXY(cell)) return way;
    }
    return {};
}

bool PlayerActions::SetMotionState(State state, int skill, const BaseCreature* target) {
    if (Session::getme().isReconnect || (state != STATE_STAND && !gamemap::getme().boisready)) return false;
    const bool breaksIn = (player.isWarrior() && skill == SKILL_CHARGE) || isCoAttackSkill(skill);
    if (player.isDead() || (player.m_boLock() && !breaksIn)) return false;

    switch (state) {
    case STATE_STAND:
        player.SetMotionFrame(STATE_STAND);
        sendwalk(MoveType::step);
        break;
    case STATE_WALK:
    case STATE_RUN:
        if (player.m_boLock() || !player.CheckWalk_RunDelayTime()) break;
        player.beginStep();
        sendwalk(MoveType::run);
        break;
    case STATE_FIGHT: attack(skill != 0 ? skill : armedHitEffect(), target); break;
    case STATE_MAGIC: return cast(skill, target);
    case STATE_HOLD: player.setDir(4); [[fallthrough]];
    case STATE_BEATEN:
    case STATE_DIE: player.SetMotionFrame(state); break;
    default: break;
    }
    return true;
}

void PlayerActions::sendwalk(MoveType type) {
    const MapCell to = player.newCell();
    AvaterMoveEncoder step{
        .dir = i8(player.dir()), .btsetp = type == MoveType::run, .ncurx = u16(to.x), .ncury = u16(to.y), .movetype = type};
    step.ncura = buildSettings::stepCheckWord(player.id(), u32(step.dir), u32(step.btsetp), step.ncurx, step.ncury);
    TcpSock::getme().send(step);
}

void PlayerActions::attack(int hitEffect, const BaseCreature* target) {
    if (player.m_boLock() || !player.CheckHitDelayTime()) return;
    if (target) player.face(target->newCell());
    if (!sendfight(hitEffect, target)) return;
    player.strike(STATE_FIGHT, hitEffect);
    struck();
}

bool PlayerActions::cast(int skill, const BaseCreature* target) {
    if (!isCoAttackSkill(skill) && !player.CheckMagicDelayTime()) return false;
    if (target) player.face(target->newCell());
    if (!sendfight(skill, target, true)) return false;
    if (castsWithoutMotion(skill)) player.noteCast();
    else player.strike(STATE_MAGIC, skill);
    if (target != &player && !isSummonSkill(skill)) struck(); // a shield or a pet is no blow
    return true;
}

int PlayerActions::armedHitEffect() const {
    for (const int skill : {SKILL_FIREBLOW, SKILL_HEAVYBLOW, SKILL_SWEEP})
        if (player.m_BuffMap.contains(skill)) return skill;
    const BaseCreature* target = player.hitTarget();
    const bool pierces = player.m_BuffMap.contains(SKILL_PIERCE) && target && isOnSameLine(player.newCell(), target->newCell()) &&
                         player.newCell().stepsTo(target->newCell()) <= 2;
    return pierces ? SKILL_PIERCE : SKILL_BASE;
}

bool PlayerActions::sendfight(int skill, const BaseCreature* target, bool isSkill) {
    const std::optional<MapCell> aim = target ? target->newCell() : aimWithoutTarget(skill);
    if (!aim) return false;
    if (const BaseCreature* foe = player.hitTarget(); foe && foe->isPlayer() && !isFriendlySkill(skill))
        warnOfPkMode(player.m_nPKModel, Allegiance::of(player), Allegiance::of(*foe));
    if (target && !isFriendlySkill(skill)) lastStruck = target->id();
    const bool ridesOnAHit = skill > SKILL_BASE && !isSkill && skill != SKILL_CHARGE;
    TcpSock::getme().send(AvatorMagicEncoder{.dwTempId = player.id(),
                                             .nMagicId = ridesOnAHit ? SKILL_BASE : skill,
                                             .nHitMagicId = ridesOnAHit ? skill : 0,
                                             .dwTargetId = target ? target->id() : 0,
                                             .nX = u16(aim->x),
                                             .nY = u16(aim->y)});
    return true;
}

std::optional<MapCell> PlayerActions::aimWithoutTarget(int skill) const {
    if (aimsAhead(skill)) return player.GetFrontTitle(player.dir());
    if (skill == SKILL_FIREWALL) return player.newCell();
    if (skill != SKILL_CHARGE) return MapCell{};

    for (int distance = SkillRanges::getme().of(skill).value_or(0); distance > 0; --distance)
        if (const MapCell cell = player.GetFrontTitle(player.dir(), distance); isWalkable(cell)) return cell;
    return {};
}

void PlayerActions::sendclicknpc(CreatureId npc, MapCell itsCell) {
    Answers::getme().asked(true); // the NPC's answer may open a window
    TcpSock::getme().send(VisitNPCEncoder{.dwtmpid = npc, .xDes = u16(itsCell.x), .yDes = u16(itsCell.y)});
    visited();
}
