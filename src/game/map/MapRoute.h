#pragma once

#include "engine/config/mapRows.h"
#include "engine/runtime/Client.h"
#include "game/path/ARoad.h"

#include <deque>
#include <optional>

// The main player's planned walk. It only plans; the main player walks. It outlives the map because a walk may lead through gates.
class MapRoute : public One<MapRoute, Lifetime::role> {
public:
    enum class Result {
        planned,
        noPath,    // the target, or the first gate on the way to it, is blocked or can't be reached
        impossible // no map is loaded, a cell lies outside it, or no gates lead there; the path stays what it was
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

    // `from` is the main player's cell on the current map.
    Result findAPath(MapCell from, Destination);
    void refindPath(MapCell from);           // after the arrival on a map: continues the walk if the map lies on its way
    bool leadsThrough(int map) const;        // the walk's goal, or a gate that it uses, is on that map
    bool isLong() const { return longWalk; } // since `longWalkBegan` was emitted
    void ClearMapRoadPoint();                // the walk is given up
    void awaitTeleport();                    // ends the walk, too, but it goes on if the teleport leads to its map
    void forgetPath();                       // drops the path, but not the gates still to be passed

    std::deque<MapCell> m_APathList; // from the player's own cell to the target or the next gate; the walker takes from the front
    const std::optional<Destination>& pathDestination() const { return destination; } // also when there is no path to it
    const std::optional<stMapGateRoad>& gateRoad() const { return road; }

    Signal<Result> searched; // after each findAPath, and each leg that refindPath plans
    Signal<> longWalkBegan;  // the HUD then shows that the player is walking
    Signal<> cancelled;

private:
    Result walkTo(MapCell from, MapCell target, Destination);

    std::optional<Destination> destination;
    std::optional<stMapGateRoad> road;
    bool longWalk = false;
    ARoad search;
};
