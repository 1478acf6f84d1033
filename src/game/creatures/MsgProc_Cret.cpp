#include "game/creatures/MsgProc_Cret.h"

#include "engine/network/TcpSock.h"
#include "engine/runtime/log.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/PlayerController.h"
#include "game/creatures/StepGate.h"
#include "game/login/Session.h"
#include "game/map/gamemap.h"

namespace {

BaseCreature* creatureOf(CreatureId id) { return CreatureManager::getme().Get(id); }

template <class Record> void onEnterSight(const Record& m) {
    if (isDirection(m.btDir) && m.location.mapid == gamemap::getme().m_nMapID) CreatureManager::getme().onGetAddCreatureMsg(m);
}

void onLeaveSight(const AvaterInSightDecreationDecoder& m) { CreatureManager::getme().onGetRemoveCreatureMsg(m.dwTmpId); }

void onMove(const AvaterMoveDecoder& m) {
    BaseCreature* creature = isDirection(m.dir) ? creatureOf(m.dwTmpId) : nullptr;
    if (!creature) return;
    const bool isRefused = m.moveerrorcode != 0;
    if (creature->isMainPlayer()) {
        const bool isForced = m.btMoveType == MoveType::rush || m.btMoveType == MoveType::pushedBack;
        if (!isRefused && !isForced) return; // its own steps have been shown already
        StepGate& gate = StepGate::getme();
        if (isRefused && !gate.isClosed()) PlayerController::getme().refused();
        gate.displaced();
    }
    if (isRefused) creature->OnMove(m);
    else creature->pushDelayMsg(m);
}

void onJump(const AvatarMapMoveDecoder& m) {
    BaseCreature* creature = isDirection(m.dir) ? creatureOf(m.dwTmpId) : nullptr;
    if (!creature) return;
    creature->place({m.ncurx, m.ncury}, m.dir);
    if (!creature->isMainPlayer()) return;
    StepGate::getme().displaced();
    const bool endsWalk = m.spacemovetype >= 0 && m.spacemovetype <= 2;
    if (endsWalk) PlayerController::getme().dropPath();
    else PlayerController::getme().replan();
    MainPlayer::getme().jumped(endsWalk);
}

void onStrike(const AvatorMagicDecoder& m) {
    BaseCreature* creature = isDirection(m.btDirect) ? creatureOf(m.dwTempId) : nullptr;
    if (creature && !creature->isMainPlayer()) creature->pushDelayMsg(m);
}

void onSpell(const AvatorSpellDecoder& m) {
    if (!isDirection(m.btDir) && m.btDir != AvatorSpellDecoder::keepsDirection) return;
    if (BaseCreature* creature = creatureOf(m.origin())) creature->OnSpell(m);
}

void onHit(const AvaterBeatenDecoder& m) {
    CreatureManager& creatures = CreatureManager::getme();
    BaseCreature* victim = creatures.Get(m.dwTmpId);
    if (!victim) return;
    BaseCreature* attacker = creatures.Get(m.dwAcTmpID);
    victim->OnBeaten(m, attacker);
    MsgProc_Cret::getme().beaten(m, *victim, attacker);
}

void onLifeState(const CretLifestateChangeDecoder& m) {
    BaseCreature* creature = creatureOf(m.dwTempID);
    if (!creature) return;
    creature->OnLifeState(m);
    if (MainPlayer* player = MainPlayer::live(); player && creature->isDead()) player->noteDeath(*creature);
}

void onRename(const stCretChangeName& m) { CreatureManager::getme().rename(m); }

void onHeroInfo(const HeroInfoDecoder& m) {
    if (MainPlayer* player = MainPlayer::live()) player->setHeroInfo(m);
}

void onServerChange(const stChangeGameSvrCmd&) {
    MainPlayer* player = MainPlayer::live();
    if (!player) return;
    player->select(nullptr);
    player->m_BuffMap.clear();
    player->buffsChanged();
    gamemap::getme().boisready = false; // no step until the new server has let the player in
}

// After a kick there is no re-login, so no step may begin.
void onLostLine(TcpSock::Purpose) {
    if (Session::getme().isForceKick()) gamemap::getme().boisready = false;
}

void onProgress(Progress progress) {
    if (progress == PROG_LOGIN && Session::getme().isReconnect) gamemap::getme().boisready = false;
}

}

MsgProc_Cret::MsgProc_Cret() {
    onItsMap(onEnterSight<AvaterInSightCreationDecoder>);
    onItsMap(onEnterSight<PlayerIntoViewDecoder>);
    onItsMap(onLeaveSight);
    onItsMap(onMove);
    onItsMap(onJump);
    onItsMap(onStrike);
    onItsMap(onSpell);
    onItsMap(onHit);
    onItsMap(onLifeState);
    onItsMap(onRename);

    MsgProc& messages = MsgProc::getme();
    messages.on(scope, onHeroInfo);
    messages.on(scope, onServerChange);
    messages.on(scope, [this](const AvaterStageReadyEncoder&) { confirmStage(); });

    MapLoader& loader = MapLoader::getme();
    for (auto* told : {&loader.entered, &loader.sameMapAgain}) scope.listen(*told, [this](const auto& m) { enterMap(m); });
    scope.listen(loader.leaving, [] {
        if (MainPlayer* player = MainPlayer::live()) player->select(nullptr); // on another map somebody else has this id
    });
    scope.listen(loader.recordRenewed, [](const InitGameStageDecoder& m) { MainPlayer::getme().arriveAsTold(m); });
    scope.listen(loader.waitingMapDropped, [this] { held.clear(); });
    scope.listen(Session::getme().progressChanged, onProgress);
    scope.listen(TcpSock::getme().lost, onLostLine);
}

// A map may take very long to download. If too many messages wait for it, the connection is dropped, and the client logs in
// again.
void MsgProc_Cret::hold(std::function<void()> message) {
    constexpr std::size_t most = 50'000;
    held.push_back(std::move(message));
    if (held.size() <= most) return;
    held.clear();
    TcpSock::getme().giveUp("too many creature messages wait for the map");
}

void MsgProc_Cret::enterMap(const InitGameStageDecoder& m) {
    CreatureManager::getme().Clear();
    MainPlayer::getme().enterMap(m);
    PlayerController::getme().enteredMap();

    for (const auto& handle : std::exchange(held, {})) guarded("held creature message", handle);
}

void MsgProc_Cret::confirmStage() {
    MainPlayer* player = MainPlayer::live();
    if (!player || MapLoader::getme().state() != MapLoader::State::inPlace) return; // the answer is for a map that has been left
    gamemap& map = gamemap::getme();
    map.boisready = true;
    map.playBgSound();
    player->mark(BaseCreature::everything); // its `alpha` depends on the map, which is loaded now
    PlayerController::getme().stageReady();
    stageReady();
}
