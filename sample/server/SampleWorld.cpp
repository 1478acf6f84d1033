#include "server/SampleWorld.h"

#include "engine/config/mydb_gamecfg.h"
#include "engine/runtime/TemporaryFolder.h"
#include "game/map/MapPack.h"
#include "game/path/findMapGates.h"
#include "server/population.h"

namespace {

constexpr CreatureId firstLocal = 1'000'000; // the first id of `population`; `enter` numbers from 1

// The next step is sent up to this much before the last one ends. If it came late, clients would stop the walker.
constexpr Milliseconds early = 30ms;

constexpr MapCell halfAScreen{8, 7}, sight{13, 10};
constexpr int gateRadius = 1; // in cells, as large as the circle that is painted on the ground

stMapData cellsOf(int fileId) {
    const TemporaryFolder unpacked;
    for (MapPack pack{Files::getme().assets, DataFolder{unpacked.path}, fileId};;)
        if (MapPack::Step step = pack.advance(); !step.grid.empty()) return std::move(step.grid);
}

}

void SampleWorld::populate() {
    CreatureId id = firstLocal;
    for (Inhabitant& local : population(crowd, crowdFights)) {
        local.id = id++;
        if (local.npcId() == 0) {
            if (std::ranges::none_of(local.haunts, [this](const Haunt& haunt) { return hasRoom(haunt); })) continue;
            local.goal = local.place = somewhereIn(local.haunts);
            local.dir = random.between(0, 7);
            local.restEnds = now + Milliseconds{random.between(0, 1000)}; // else all would start to walk at the same moment
        }
        all.push_back(std::move(local));
    }
}

int SampleWorld::fileOf(int map) {
    const stWorldMapInfo* known = mydb_gamecfg::getme().worldMap.find(map);
    return known ? known->nFildId : map;
}

const stMapData& SampleWorld::gridOf(int map) const {
    if (const auto known = grids.find(map); known != grids.end()) return known->second;
    const int file = fileOf(map);
    if (!files.contains(file)) files[file] = cellsOf(file); // several maps may share a file
    stMapData& grid = grids[map] = files[file];
    for (const stNpcGen& npc : mydb_gamecfg::getme().npc)
        if (npc.mapid == map) grid.mark({npc.mapx, npc.mapy});
    return grid;
}

Inhabitant& SampleWorld::enter(Inhabitant newcomer) {
    if (all.empty()) populate();
    newcomer.id = ++lastEntered;
    return all.emplace_back(std::move(newcomer));
}

void SampleWorld::leave(const Inhabitant& leaver) {
    all.remove_if([id = leaver.id](const Inhabitant& each) { return each.id == id; });
}

Inhabitant* SampleWorld::find(CreatureId id) {
    const auto found = std::ranges::find(all, id, &Inhabitant::id);
    return found == all.end() ? nullptr : &*found;
}

std::optional<MapPlace> SampleWorld::nearestFree(MapPlace wanted) const {
    if (!Files::getme().assets.exists(MapPack::archivePath(fileOf(wanted.map)))) return std::nullopt;
    const stMapData& grid = gridOf(wanted.map);
    const MapCell target{std::clamp(wanted.cell.x, 0, grid.wWidth()), std::clamp(wanted.cell.y, 0, grid.wHeight())};
    std::optional<MapPlace> best;
    for (int y = 0; y < grid.wHeight(); ++y) {
        for (int x = 0; x < grid.wWidth(); ++x) {
            const MapPlace place{wanted.map, {x, y}};
            const bool nearer = !best || target.squaredDistanceTo(place.cell) < target.squaredDistanceTo(best->cell);
            if (nearer && grid.isWalkable(place.cell) && !gateAt(place)) best = place;
        }
    }
    return best;
}

void SampleWorld::tick(Milliseconds time) {
    now = time;
    for (Inhabitant& each : all) {
        if (now < std::max(each.stepEnds, each.restEnds)) continue;
        if (const stMapGate* gate = gateAt(each.place)) {
            each.place = {gate->dstmapid, {gate->dx, gate->dy}};
            each.way.clear();
            each.restEnds = now + each.stepTime; // so that players see it there before it moves on
        } else if (!each.haunts.empty()) {
            wander(each);
        }
    }
}

// Near a map's edge, a player's character isn't in the middle of the screen.
bool SampleWorld::inSight(MapPlace of, MapPlace other) const {
    if (of.map != other.map) return false;
    const stMapData& grid = gridOf(of.map);
    const MapCell middle{std::min(std::max(of.cell.x, halfAScreen.x), grid.wWidth() - halfAScreen.x),
                         std::min(std::max(of.cell.y, halfAScreen.y), grid.wHeight() - halfAScreen.y)};
    const MapCell apart = other.cell - middle;
    return std::abs(apart.x) <= sight.x && std::abs(apart.y) <= sight.y;
}

const stMapGate* SampleWorld::gateAt(MapPlace place) const {
    for (const stMapGate& gate : mydb_gamecfg::getme().gatesOn(place.map))
        if (place.cell.stepsTo({gate.sx, gate.sy}) <= gateRadius) return &gate;
    return nullptr;
}

bool SampleWorld::step(Inhabitant& walker, int dir) {
    const MapCell next = walker.place.cell.ahead(dir);
    if (!gridOf(walker.place.map).isWalkable(next)) return false;
    walker.place.cell = next;
    walker.dir = dir;
    walker.stepEnds = std::clamp(walker.stepEnds, now - early, now) + walker.stepTime;
    stepped(walker);
    return true;
}

void SampleWorld::wander(Inhabitant& walker) {
    if (walker.way.empty()) plan(walker);
    if (walker.way.empty()) return;
    step(walker, walker.place.cell.directionTo(walker.way.back()));
    walker.way.pop_back();
    if (walker.place == walker.goal)
        walker.restEnds = walker.stepEnds + Milliseconds{random.between(0, int(walker.longestRest.count()))};
}

// Finds the way to the walker's goal, or to the next gate if the goal is on another map.
void SampleWorld::plan(Inhabitant& walker) {
    const MapPlace& here = walker.place;
    while (walker.goal == here) walker.goal = somewhereIn(walker.haunts);
    const auto gates = findMapGates(mydb_gamecfg::getme().gate, here.map, walker.goal.map);
    const MapCell target = gates.empty() ? walker.goal.cell : MapCell{gates.front().sx, gates.front().sy};
    const std::vector<MapCell> way = search.searchRoad(gridOf(here.map), here.cell, target);
    if (way.empty()) walker.goal = here;
    else walker.way.assign(way.rbegin(), way.rend() - 1);
}

// The haunts are made for the sample maps. In other assets, one may lie in a lake.
bool SampleWorld::hasRoom(const Haunt& haunt) const {
    int free = 0;
    for (int y = haunt.first.y; y <= haunt.last.y; ++y)
        for (int x = haunt.first.x; x <= haunt.last.x; ++x) free += gridOf(haunt.map).isWalkable({x, y});
    return free > 1;
}

// A random walkable cell, if possible one where nobody stands or walks to.
MapPlace SampleWorld::somewhereIn(std::span<const Haunt> haunts) {
    for (int choosy = 5;;) {
        const auto& [map, first, last] = haunts[std::size_t(random.between(0, int(haunts.size()) - 1))];
        const MapPlace place{map, {random.between(first.x, last.x), random.between(first.y, last.y)}};
        if (!gridOf(map).isWalkable(place.cell)) continue;
        const auto claims = [&](const Inhabitant& other) { return other.place == place || other.goal == place; };
        if (choosy-- == 0 || std::ranges::none_of(all, claims)) return place;
    }
}
