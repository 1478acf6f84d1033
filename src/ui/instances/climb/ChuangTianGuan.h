#pragma once

#include "ui/widgets/RewardRow.h"
#include "ui/widgets/SlidingEntry.h"

namespace instances {

// The entry to the climbing trial. A sweep sells the rewards of earlier floors without a fight.
class ChuangTianGuan final : public SlidingEntry {
public:
    ChuangTianGuan();

private:
    void fill(const Json&);
    void offerSweep(bool);
    void sweep();

    RewardRow rewards{get<Q8Panel>(4), {.at = {35, 25}, .pitch = {102, 0}, .limit = 3}};
    i64 sweepPrice = 0;
};

}
