#include "game/map/MapRoute.h"

#include "engine/config/mydb_gamecfg.h"
#include "game/map/gamemap.h"
#include "game/path/findMapGates.h"

namespace {
constexpr std::size_t shortPath = 12;
constexpr int nearby = 10;

MapCell cellOf(const stMapGate& gate) { return {gate.sx, gate.sy}; }
}

MapRoute::Result MapRoute::findAPath(MapCell from, Destination goal) {
    const int here = gamemap::getme().m_nMapID;
    destination.reset();
    Result result = Result::impossible;
    if (goal.map == here) {
        result = walkTo(from, goal.cell, goal);
    } else {
        road.reset();
        if (auto gates = findMapGates(mydb_gamecfg::getme().gate, here, goal.map); !gates.empty()) {
            road = {goal, std::move(gates)};
            result = walkTo(from, cellOf(road->mapgatelist.front()), goal);
        }
    }
    searched(result);
    return result;
}

MapRoute::Result MapRoute::walkTo(MapCell from, MapCell target, Destination goal) {
    const stMapData& grid = gamemap::getme().m_Mapdata;
    if (!grid.contains(from) || !grid.contains(target)) return Result::impossible;
    const std::vector<MapCell> way = search.searchRoad(grid, from, target);
    m_APathList.assign(way.begin(), way.end());
    destination = goal;
    longWalk = way.size() > shortPath && from.stepsTo(target) > nearby;
    if (longWalk) longWalkBegan();
    return way.empty() ? Result::noPath : Result::planned;
}

void MapRoute::refindPath(MapCell from) {
    if (!road) return;
    const int here = gamemap::getme().m_nMapID;
    std::vector<stMapGate>& gates = road->mapgatelist;
    gates.erase(gates.begin(), std::ranges::find(gates, here, &stMapGate::srcmapid));
    if (road->destination.map == here) findAPath(from, std::exchange(road, {})->destination);
    else if (gates.empty()) road.reset(); // the player was taken to a map that isn't on the way
    else findAPath(from, {here, cellOf(gates.front())});
}

bool MapRoute::leadsThrough(int map) const {
    return road && (road->destination.map == map || std::ranges::count(road->mapgatelist, map, &stMapGate::srcmapid) > 0);
}

void MapRoute::ClearMapRoadPoint() {
    forgetPath();
    road.reset();
    cancelled();
}

void MapRoute::awaitTeleport() {
    std::optional<stMapGateRoad> awaited = std::exchange(road, {});
    if (awaited) awaited->mapgatelist.clear();
    ClearMapRoadPoint();
    road = std::move(awaited);
}

void MapRoute::forgetPath() {
    m_APathList.clear();
    destination.reset();
    longWalk = false;
}
