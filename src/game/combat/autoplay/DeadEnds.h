#pragma once

#include "engine/runtime/Clock.h"
#include "game/path/MapCell.h"

#include <vector>

namespace combat {

// The cells to which automatic play has found no path. For a while, it ignores the items and monsters there.
class DeadEnds : public One<DeadEnds, Lifetime::map> {
public:
    static constexpr Milliseconds rememberedFor = 10s;

    void add(MapCell cell) {
        const Milliseconds now = Clock::getme().now();
        std::erase_if(known, [now](const Entry& entry) { return entry.until <= now; });
        known.push_back({cell, now + rememberedFor});
    }
    bool contains(MapCell cell) const {
        return std::ranges::any_of(
            known, [cell](const Entry& entry) { return entry.cell == cell && Clock::getme().now() < entry.until; });
    }

private:
    struct Entry {
        MapCell cell;
        Milliseconds until;
    };
    std::vector<Entry> known;
};

}
