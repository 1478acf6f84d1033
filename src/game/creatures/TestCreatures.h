#pragma once

#include "engine/component/TestScreen.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/PlayerController.h"
#include "game/creatures/creatures.h"
#include "game/map/TestMap.h"
#include "game/map/gamemap.h"
#include "game/script/TestScripts.h"

// A test screen whose main player, a warrior, is in the sample town. He has no name until `setName`. The test plays the server, and
// pushes its messages:
//
//     TestCreatures game;
//     BaseCreature& wolf = game.see(game.monster(7, game.start + MapCell{2, 0}));
//     game.server.push(game.move(7, wolf.cell() + MapCell{1, 0}, 2));
//     game.pass(700ms);
class TestCreatures : public TestScreen {
public:
    static constexpr CreatureId ownId = 1;
    static constexpr MapCell start{30, 36}; // on open ground

    // `alsoStart` runs before the first map is entered.
    explicit TestCreatures(const std::function<void()>& alsoStart = {}) {
        MapLoader::listenToServer();
        startCreatures();
        if (alsoStart) alsoStart();
        server.open();
        Session::getme().admit();
        enter(TestMap::town, start);
        server.forget();
    }

    TestScripts server;
    static MainPlayer& me() { return MainPlayer::getme(); }
    static PlayerController& controller() { return PlayerController::getme(); }
    static CreatureManager& creatures() { return CreatureManager::getme(); }

    // Pushes the messages that take the player to a map.
    void enter(int map, MapCell cell, CreatureId as = ownId) {
        server.push(TestMap::record(map, cell, as));
        TestMap::finishLoading(*this);
        server.push(AvaterStageReadyEncoder{});
        server.push(player(as, cell, "我"));
    }

    // Records for the current map, to change and push.
    static stCretLocation at(MapCell cell) { return {gamemap::getme().m_nMapID, u16(cell.x), u16(cell.y)}; }
    static PlayerIntoViewDecoder player(CreatureId id, MapCell cell, std::string name = "路人") {
        using namespace enumCreature;
        return {.location = at(cell),
                .dwTmpId = id,
                .szShowName = std::move(name),
                .lvl = 10,
                .nNowHp = 100,
                .nMaxHp = 100,
                .btDir = 4,
                .feature = {.common = {.btCretType = TYPE_PLAYER, .Feature = {.sex = SEX_MALE, .job = JOB_WARRIOR}}}};
    }
    static AvaterInSightCreationDecoder monster(CreatureId id, MapCell cell, int monid = 1, std::string name = "野狼") {
        return {.location = at(cell),
                .dwTmpId = id,
                .szShowName = std::move(name),
                .lvl = 3,
                .nNowHp = 50,
                .nMaxHp = 50,
                .btDir = 4,
                .feature = {.common = {.btCretType = enumCreature::TYPE_MONSTER, .Feature = {.dress = u32(monid)}},
                            .dwCretTypeId = monid}};
    }
    static AvaterInSightCreationDecoder npc(CreatureId id, MapCell cell, int npcid = 1, std::string name = "镇长") {
        AvaterInSightCreationDecoder record = monster(id, cell, npcid, std::move(name));
        record.feature.common.btCretType = enumCreature::TYPE_NPC;
        return record;
    }
    static AvaterMoveDecoder move(CreatureId id, MapCell to, int dir, MoveType type = MoveType::step) {
        return {.location = at(to), .dwTmpId = id, .dir = i8(dir), .btmovesetp = 1, .btMoveType = type};
    }

    BaseCreature& see(const auto& record) {
        server.push(record);
        return *creatures().Get(record.dwTmpId);
    }

protected:
    void work() override {
        updateCreatures(clock.now());
        TestScreen::work();
    }
};
