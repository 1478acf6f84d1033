#pragma once

#include "engine/component/Rows.h"
#include "ui/widgets/RewardRow.h"
#include "ui/widgets/SlidingEntry.h"

namespace instances {

// The dialog of the maze's NPC, with the rewards for each range of ranks.
class ShiMuMiGong final : public SlidingEntry, public One<ShiMuMiGong> {
public:
    ShiMuMiGong();

private:
    struct Bracket : Row {
        using Row::Row;
        void fill(const Json&);

        RewardRow rewards{get<Q8Panel>(67)};
    };

    void fill(const Json&);

    Rows<Bracket> brackets;
};

}
