#pragma once

#include "engine/config/mapRows.h"
#include "engine/runtime/Client.h"
#include "game/path/ARoad.h"

#include <deque>
#include <optional>

// Plans the main player's walk, but doesn't move him. It outlives the map because a walk may lead through gates.
class MapRoute : public One<MapRoute, Lifetime::role> {
public:
    enum class Result {
        planned,
        noPath,    // the target or the next gate can't be reached
        impossible // a cell lies outside the map, or no gates lead to the target's map; `m_APathList` stays unchanged
    };
    struct Destination {
        int map;
        MapCell cell;
        bool operator==(const Destination&) const = default;
    };
    struct stMapGateRoad {
        Destination destination;
        std::vector<stMapGate> mapgatelist; // the gates still to be passed; empty while a teleport is awaited
    };

    Result findAPath(MapCell from, Destination);
    void refindPath(MapCell from);    // after the arrival on a map: continues the walk if the map lies on its way
    bool leadsThrough(int map) const; // whether a walk through gates leads to that map or through it
    bool isLong() const { return longWalk; }
    void ClearMapRoadPoint(); // gives up the walk
    void awaitTeleport();     // gives up the path; after a teleport to the goal's map, `refindPath` resumes the walk
    void forgetPath();        // drops the path, but not the gates still to be passed

    std::deque<MapCell> m_APathList; // from the player's own cell to the target or the next gate
    const std::optional<Destination>& pathDestination() const { return destination; } // is also set after `noPath`
    const std::optional<stMapGateRoad>& gateRoad() const { return road; }

    Signal<Result> searched;
    Signal<> longWalkBegan; // the HUD then shows that the player is walking
    Signal<> cancelled;

private:
    Result walkTo(MapCell from, MapCell target, Destination);

    std::optional<Destination> destination;
    std::optional<stMapGateRoad> road;
    bool longWalk = false;
    ARoad search;
};
