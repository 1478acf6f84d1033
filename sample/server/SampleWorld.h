#pragma once

#include "engine/runtime/Random.h"
#include "game/path/ARoad.h"
#include "server/Inhabitant.h"

#include <list>
#include <map>
#include <optional>

struct stMapGate;

// The maps and who is on them. It takes its tables and cells from the assets of the `Client` that exists when the first player
// enters. Its random numbers are the same in every run.
class SampleWorld {
public:
    std::optional<int> crowd; // see `population`; to be set before anybody enters
    bool crowdFights = false; // `stageBattle` sets it: the crowd fights on the field

    Inhabitant& enter(Inhabitant); // assigns its id; players in sight are sent it at the next tick
    void leave(const Inhabitant&);
    void tick(Milliseconds now);

    const std::list<Inhabitant>& inhabitants() const { return all; }
    std::list<Inhabitant>& inhabitants() { return all; }
    Inhabitant* find(CreatureId);
    std::optional<MapPlace> nearestFree(MapPlace) const; // a walkable cell without a gate; none if the map doesn't exist
    static int fileOf(int map);
    bool inSight(MapPlace of, MapPlace other) const;
    const stMapGate* gateAt(MapPlace) const;

    // A step to the next cell in this direction; false when that is not free. Only walls and NPCs are in the way, as clients expect.
    bool step(Inhabitant&, int dir);
    Signal<const Inhabitant&> stepped;
    Signal<const Inhabitant&> changed; // emit it after changing somebody's looks, to send them to all players in sight

    Random random{1};

private:
    void populate();
    const stMapData& gridOf(int map) const; // throws when the assets lack it
    void wander(Inhabitant&);
    void plan(Inhabitant&);
    bool hasRoom(const Haunt&) const;
    MapPlace somewhereIn(std::span<const Haunt>);

    std::list<Inhabitant> all; // a list: each Visitor keeps a reference into it
    // Read when they are first needed: other assets have hundreds of maps, and may lack some files.
    mutable std::map<int, stMapData> files, grids; // `files` by file id; `grids` by map id, with the NPCs' cells blocked
    CreatureId lastEntered = 0;
    Milliseconds now{};
    ARoad search;
};
