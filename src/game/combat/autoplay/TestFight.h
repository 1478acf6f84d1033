/*
 * Gives the tests of automatic play a loaded map, creatures to fight and a view of the strikes
 * sent. State is changed mostly by pushing server messages, as in the real game, and results are
 * read from what the client has sent since the last `forget`. Helpers that call `forget` therefore
 * also discard requests that a test may still want to check.
 */
#pragma once

#include "game/combat/autoplay/AutoPlay.h"
#include "game/combat/skills/records.h"
#include "game/items/TestItems.h"
#include "game/map/gamemap.h"
#include "game/settings/UserSettings.h"

namespace combat {

// Tests on a map without obstacles. `off` gives a cell by its distance from `start`.
class TestFight : public items::TestItems {
public:
    using Settings = stUserSettingsEndecoder;
    static constexpr MapCell start = TestCreatures::start;

    TestFight() { enter(TestMap::town); }

    static AutoPlay& autoPlay() { return AutoPlay::getme(); }
    static PlayerController& controller() { return PlayerController::getme(); }
    static MapCell off(int x, int y) { return start + MapCell{x, y}; }
    static void block(MapCell cell) { gamemap::getme().m_Mapdata.set(cell, 0); }
    // The cell itself stays open, so it looks like a valid goal although no path leads there.
    static void wallIn(MapCell cell) {
        for (int direction = 0; direction < 8; ++direction) block(cell.ahead(direction));
    }
    static CreatureId target() { return me().hitTarget() ? me().hitTarget()->id() : 0; }

    // The town's record is reused with another map id, so rules that depend on the id can be
    // tested on the same ground. The grid is opened after loading has finished, and the messages
    // of the arrival are forgotten last, so that a test sees only its own.
    void enter(int map) { // every map looks like the town
        auto record = TestMap::record(TestMap::town, start, me().id());
        record.location.mapid = map;
        server.push(record);
        TestMap::finishLoading(*this);
        server.push(AvaterStageReadyEncoder{});
        stMapData& grid = gamemap::getme().m_Mapdata;
        for (int x = 0; x < grid.wWidth(); ++x)
            for (int y = 0; y < grid.wHeight(); ++y) grid.set({x, y}, stMapData::walkable);
        server.forget();
    }
    // The job is changed by showing him again under his own id and on his own cell; his skills
    // follow as a new list, each at level 1.
    void become(enumCreature::Job job, const std::vector<int>& skills) {
        auto look = TestCreatures::player(me().id(), me().cell(), "我");
        look.feature.common.Feature.job = i8(job);
        server.push(look);
        AvatarAllSkillsDecoder list;
        for (const int id : skills) list.skills.push_back({.skillid = id, .level = 1});
        server.push(list);
    }
    // The record must create the creature under its `dwTmpId`, because the result is dereferenced.
    BaseCreature& see(const auto& record) {
        server.push(record);
        return *CreatureManager::getme().Get(record.dwTmpId);
    }
    BaseCreature& wolf(CreatureId id, MapCell cell, std::string name = "野狼") {
        return see(TestCreatures::monster(id, cell, 1, std::move(name)));
    }
    void kill(CreatureId id) { server.push(CretLifestateChangeDecoder{.dwTempID = id, .curLifeState = 1}); }

    std::vector<AvatorMagicEncoder> strikes() const { return server.sent<AvatorMagicEncoder>(); }
    std::vector<int> skillsUsed() const {
        std::vector<int> skills;
        // A strike names its skill in one of two fields; the hit skill counts first if it is set.
        for (const auto& strike : strikes()) skills.push_back(strike.nHitMagicId != 0 ? strike.nHitMagicId : strike.nMagicId);
        return skills;
    }
    void passUntilItStrikes(CreatureId victim) {
        server.forget();
        passUntil([&] { return std::ranges::count(strikes(), victim, &AvatorMagicEncoder::dwTargetId) > 0; });
    }
};

}
