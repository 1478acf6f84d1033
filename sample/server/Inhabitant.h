#pragma once

#include "engine/runtime/Clock.h"
#include "game/creatures/enumCreature.h"
#include "game/creatures/records.h"
#include "game/path/MapCell.h"

#include <span>
#include <variant>

struct MapPlace {
    int map = 0;
    MapCell cell;
    bool operator==(const MapPlace&) const = default;

    stCretLocation location() const { return {map, u16(cell.x), u16(cell.y)}; }
};

// A rectangle of cells where somebody walks about.
struct Haunt {
    int map;
    MapCell first, last;
};

// Any creature in the sample world. The server moves those that have `haunts`, from area to area. NPCs and clients' players have none.
struct Inhabitant {
    std::variant<PlayerIntoViewDecoder, AvaterInSightCreationDecoder> looks; // without id, place and direction
    MapPlace place; // during a step, already the cell where the step ends
    int dir = 4;
    Milliseconds stepTime{}; // how long clients animate one step
    std::span<const Haunt> haunts;
    Milliseconds longestRest{};

    CreatureId id = 0;
    Milliseconds stepEnds{}, restEnds{};
    MapPlace goal;
    std::vector<MapCell> way; // the cells still to walk to on this map, in reverse order

    bool isPlayer() const { return std::holds_alternative<PlayerIntoViewDecoder>(looks); }
    int npcId() const { // its id in the NPC table; 0: it is no NPC
        const auto* record = std::get_if<AvaterInSightCreationDecoder>(&looks);
        return record && record->feature.common.btCretType == enumCreature::TYPE_NPC ? record->feature.dwCretTypeId : 0;
    }
};
