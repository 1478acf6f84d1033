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

// Any creature in the sample world. SampleWorld makes it walk about in its `haunts`, if it has any.
struct Inhabitant {
    std::variant<PlayerIntoViewDecoder, AvaterInSightCreationDecoder> looks; // the record's id, place and direction are unused
    MapPlace place; // during a step, already the cell where the step ends
    int dir = 4;
    Milliseconds stepTime{}; // how long clients animate one step
    bool runs = false;       // a pet keeps up with its master; players always run
    std::span<const Haunt> haunts;
    Milliseconds longestRest{};

    CreatureId id = 0;
    Milliseconds stepEnds{}, restEnds{};
    MapPlace goal;
    std::vector<MapCell> way; // the cells still to walk to on this map, in reverse order

    bool isPlayer() const { return std::holds_alternative<PlayerIntoViewDecoder>(looks); }
    int npcId() const { // 0 if it is no NPC
        const auto* record = std::get_if<AvaterInSightCreationDecoder>(&looks);
        return record && record->feature.common.btCretType == enumCreature::TYPE_NPC ? record->feature.dwCretTypeId : 0;
    }
};
