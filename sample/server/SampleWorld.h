#pragma once

#include "engine/runtime/Random.h"
#include "game/path/ARoad.h"
#include "server/Inhabitant.h"

#include <list>
#include <map>
#include <optional>

struct stMapGate;

// The maps and the creatures on them. It reads tables and cell files through the current `Client`.
class SampleWorld {
public:
    std::optional<int> crowd; // see `population`; set it before anybody enters
    bool crowdFights = false; // set by `stageBattle`: the crowd fights on the field

    Inhabitant& enter(Inhabitant); // assigns its id; players in sight see it from the next tick on
    void leave(const Inhabitant&);
    void tick(Milliseconds now);

    const std::list<Inhabitant>& inhabitants() const { return all; }
    std::list<Inhabitant>& inhabitants() { return all; }
    Inhabitant* find(CreatureId);
    std::optional<MapPlace> nearestFree(MapPlace) const; // a walkable cell without a gate; none if the map doesn't exist
    static int fileOf(int map);
    bool inSight(MapPlace of, MapPlace other) const;
    const stMapGate* gateAt(MapPlace) const;

    // Moves the creature to the next cell in this direction, or returns false if a wall or an NPC is there. Clients expect that
    // other creatures don't block a step.
    bool step(Inhabitant&, int dir);
    Signal<const Inhabitant&> stepped;
    Signal<const Inhabitant&> changed; // emit it after changing somebody's looks, to send them to all players in sight

    Random random{1};

private:
    void populate();
    const stMapData& gridOf(int map) const; // throws if the assets lack the map
    void wander(Inhabitant&);
    void plan(Inhabitant&);
    bool hasRoom(const Haunt&) const;
    MapPlace somewhereIn(std::span<const Haunt>);

    std::list<Inhabitant> all; // a list: each Visitor keeps a reference into it
    // Each map is read when it is first needed, because other sets of assets have hundreds of maps.
    mutable std::map<int, stMapData> files, grids; // `files` by file id; `grids` by map id, with the NPCs' cells blocked
    CreatureId lastEntered = 0;
    Milliseconds now{};
    ARoad search;
};
