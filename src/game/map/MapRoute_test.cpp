#include "engine/config/mydb_gamecfg.h"
#include "engine/display/TestStage.h"
#include "game/map/MapRoute.h"
#include "game/map/TestMap.h"
#include "game/map/gamemap.h"

#include <gmock/gmock.h>

namespace {

using namespace TestMap;
using enum MapRoute::Result;

struct Route : testing::Test, TestStage {
    static const stMapGate& gate(int from, int to) {
        return *std::ranges::find(mydb_gamecfg::getme().gatesOn(from), to, &stMapGate::dstmapid);
    }
    static MapCell entrance(const stMapGate& gate) { return {gate.sx, gate.sy}; }
    static MapCell exit(const stMapGate& gate) { return {gate.dx, gate.dy}; }

    // Enters an open map without loading any files.
    stMapData& standOn(int map) {
        MapLoader::getme().Exit();
        gamemap::getme().m_nMapID = map;
        return gamemap::getme().m_Mapdata = {60, 60, stMapData::walkable};
    }
    std::optional<MapCell> goesOnTo(int map) {
        standOn(map);
        route.refindPath({1, 1});
        return route.m_APathList.empty() ? std::nullopt : std::optional{route.m_APathList.back()};
    }

    MapRoute& route = MapRoute::getme();
};

TEST_F(Route, LeadsFromTheTownThroughTheFieldIntoTheCave) {
    const MapCell start = exit(gate(field, town)), target = entrance(gate(cave, field));
    enter(*this, town, start);
    ASSERT_EQ(route.findAPath(start, {cave, target}), planned);
    EXPECT_EQ(route.pathDestination(), (MapRoute::Destination{cave, target}));

    for (const stMapGate& next : {gate(town, field), gate(field, cave)}) {
        ASSERT_EQ(route.m_APathList.back(), entrance(next));
        enter(*this, next.dstmapid, exit(next));
        EXPECT_TRUE(route.m_APathList.empty());
        route.refindPath(exit(next));
        ASSERT_FALSE(route.m_APathList.empty());
        EXPECT_EQ(route.m_APathList.front(), exit(next));
    }
    EXPECT_EQ(route.m_APathList.back(), target);
    EXPECT_FALSE(route.gateRoad());
}

TEST_F(Route, TellsWhatCameOfIt) {
    EXPECT_EQ(route.findAPath({}, {0, {}}), impossible);
    stMapData& grid = standOn(town);
    grid.set({5, 5}, 0);
    grid.mark(entrance(gate(town, field)) + MapCell{1, 0});

    ASSERT_EQ(route.findAPath({1, 1}, {town, {3, 1}}), planned);
    EXPECT_EQ(route.findAPath({1, 1}, {town, {60, 1}}), impossible);
    EXPECT_EQ(route.findAPath({1, 1}, {4711, {3, 1}}), impossible);
    EXPECT_EQ(route.m_APathList.size(), 3u);
    EXPECT_FALSE(route.pathDestination());

    EXPECT_EQ(route.findAPath({1, 1}, {town, {5, 5}}), noPath);
    EXPECT_TRUE(route.m_APathList.empty() && route.pathDestination());
    EXPECT_EQ(route.findAPath({1, 1}, {cave, {3, 1}}), planned);
    grid.set(entrance(gate(town, field)), 0);
    EXPECT_EQ(route.findAPath({1, 1}, {cave, {3, 1}}), noPath);
}

TEST_F(Route, GoesOnOnlyOnTheMapsOfItsChain) {
    const MapCell target{7, 8};
    enum End { none, givenUp, teleport };
    const struct {
        End end;
        int arrivesOn;
        std::optional<MapCell> next;
    } cases[] = {{none, town, entrance(gate(town, field))},
                 {none, field, entrance(gate(field, cave))},
                 {none, cave, target},
                 {none, 4711, {}},
                 {givenUp, field, {}},
                 {givenUp, cave, {}},
                 {teleport, town, {}},
                 {teleport, field, {}},
                 {teleport, cave, target}};
    for (const auto& [end, arrivesOn, next] : cases) {
        standOn(town);
        route.findAPath({1, 1}, {cave, target});
        if (end == givenUp) route.ClearMapRoadPoint();
        if (end == teleport) route.awaitTeleport();
        EXPECT_EQ(goesOnTo(arrivesOn), next) << end << ' ' << arrivesOn;
        EXPECT_EQ(route.gateRoad().has_value(), next && arrivesOn != cave) << end << ' ' << arrivesOn;
    }
}

TEST_F(Route, CallsAWalkLongWhenItIsFarAndOfManySteps) {
    stMapData& grid = standOn(town);
    const auto isLong = [&](MapCell target) {
        const Scope scope;
        bool told = false;
        scope.listen(route.longWalkBegan, [&] { told = true; });
        route.findAPath({0, 0}, {town, target});
        return told;
    };
    EXPECT_FALSE(isLong({11, 0}));
    EXPECT_TRUE(isLong({12, 0}));
    for (int y = 0; y < 20; ++y) grid.set({1, y}, 0);
    EXPECT_FALSE(isLong({3, 0}));
}

TEST_F(Route, PlayersBlockOnlyOutsideTheSafeZoneOfMapsThatSaySo) {
    const auto corners = mydb_gamecfg::getme().safeZone(field).corners;
    const MapCell safe{(corners[0].x + corners[2].x) / 2, (corners[0].y + corners[2].y) / 2}, wild{59, 0};
    standOn(field);
    EXPECT_TRUE(gamemap::getme().checksafezonexy(safe, false));
    EXPECT_TRUE(gamemap::getme().checksafezonexy(wild, true));
    EXPECT_FALSE(gamemap::getme().checksafezonexy(wild, false));
    standOn(town);
    EXPECT_TRUE(gamemap::getme().checksafezonexy(wild, false));
}

}
