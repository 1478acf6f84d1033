#include "game/creatures/MsgProc_Cret.h"

#include "engine/network/MsgProc.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/PlayerController.h"
#include "game/login/Session.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"

namespace {

BaseCreature* creatureOf(CreatureId id) { return CreatureManager::getme().Get(id); }

void onMove(const AvaterMoveDecoder& m) {
    BaseCreature* creature = isDirection(m.dir) ? creatureOf(m.dwTmpId) : nullptr;
    if (!creature) return;
    if (m.moveerrorcode != 0) {
        creature->OnMove(m);
        if (creature->isMainPlayer()) MapRoute::getme().ClearMapRoadPoint();
    } else if (!creature->isMainPlayer() || m.btMoveType == MoveType::rush || m.btMoveType == MoveType::pushedBack) {
        creature->pushDelayMsg(m); // the main player's own steps have been shown already
    }
}

void onJump(const AvatarMapMoveDecoder& m) {
    BaseCreature* creature = isDirection(m.dir) ? creatureOf(m.dwTmpId) : nullptr;
    if (!creature) return;
    creature->place({m.ncurx, m.ncury}, m.dir);
    if (!creature->isMainPlayer()) return;
    if (m.spacemovetype >= 0 && m.spacemovetype <= 2) MapRoute::getme().ClearMapRoadPoint();
    else PlayerController::getme().replan();
}

void onStrike(const AvatorMagicDecoder& m) {
    BaseCreature* creature = isDirection(m.btDirect) ? creatureOf(m.dwTempId) : nullptr;
    if (creature && !creature->isMainPlayer()) creature->pushDelayMsg(m);
}

void onSpell(const AvatorSpellDecoder& m) {
    if (!isDirection(m.btDir) && m.btDir != AvatorSpellDecoder::keepsDirection) return;
    if (BaseCreature* creature = creatureOf(m.dwTempId)) creature->OnSpell(m);
}

void onHit(const AvaterBeatenDecoder& m) {
    if (BaseCreature* creature = creatureOf(m.dwTmpId)) creature->OnBeaten(m, creatureOf(m.dwAcTmpID));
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
    player->forgetTarget();
    player->m_BuffMap.clear();
    gamemap::getme().boisready = false; // no step until the new server has named its map
}

void onProgress(Progress progress) {
    if (MainPlayer* player = MainPlayer::live(); player && progress == PROG_LOGIN && Session::getme().isReconnect) {
        player->ClearnData();
        gamemap::getme().boisready = false;
    }
}

}

MsgProc_Cret::MsgProc_Cret() {
    hear(&MsgProc_Cret::confirmStage);
    hear(&MsgProc_Cret::enterSight<AvaterInSightCreationDecoder>);
    hear(&MsgProc_Cret::enterSight<PlayerIntoViewDecoder>);
    hear(&MsgProc_Cret::leaveSight);
    const auto hearAll = [this](auto... handlers) { (MsgProc::getme().on(scope, handlers), ...); };
    hearAll(onMove, onJump, onStrike, onSpell, onHit, onLifeState, onRename, onHeroInfo, onServerChange);

    MapLoader& loader = MapLoader::getme();
    for (auto* told : {&loader.entered, &loader.sameMapAgain}) scope.listen(*told, [this](const auto& m) { enterMap(m); });
    scope.listen(Session::getme().progressChanged, onProgress);
    scope.listen(Client::current().ending, [this](Lifetime ends) {
        if (ends <= Lifetime::role) early.clear();
    });
}

template <class Record> void MsgProc_Cret::hear(void (MsgProc_Cret::*handler)(const Record&)) {
    MsgProc::getme().on(scope, [this, handler](const Record& m) { (this->*handler)(m); });
}

void MsgProc_Cret::enterMap(const InitGameStageDecoder& m) {
    CreatureManager& creatures = CreatureManager::getme();
    creatures.Clear();
    if (MainPlayer* player = MainPlayer::live()) player->enterMap(m);
    else Client::current().put(std::make_unique<MainPlayer>(m));
    PlayerController::getme().enteredMap();

    for (Sighting& seen : std::exchange(early, {}))
        if (seen.location.mapid == m.location.mapid) creatures.onGetAddCreatureMsg(std::move(seen));
}

void MsgProc_Cret::confirmStage(const AvaterStageReadyEncoder&) {
    MainPlayer* player = MainPlayer::live();
    if (!player || MapLoader::getme().state() != MapLoader::State::inPlace) return; // the answer for a map that has been left
    gamemap& map = gamemap::getme();
    map.boisready = true;
    map.playBgSound();
    player->mark(BaseCreature::everything); // its cell can be looked at now
    PlayerController::getme().stageReady();
    stageReady();
}

template <class Record> void MsgProc_Cret::enterSight(const Record& m) {
    if (!isDirection(m.btDir)) return;
    if (m.location.mapid == gamemap::getme().m_nMapID) CreatureManager::getme().onGetAddCreatureMsg(m);
    else if (MapLoader::getme().boIsChangeMap()) early.emplace_back(m);
}

void MsgProc_Cret::leaveSight(const AvaterInSightDecreationDecoder& m) {
    std::erase_if(early, [&](const Sighting& seen) { return seen.id == m.dwTmpId; });
    CreatureManager::getme().onGetRemoveCreatureMsg(m.dwTmpId);
}
