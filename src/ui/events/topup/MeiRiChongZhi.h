#pragma once

#include "ui/events/ClaimList.h"

namespace events {

// Gifts for today's top-ups, in tiers by amount.
class MeiRiChongZhi final : public Q8Dialog {
public:
    MeiRiChongZhi();

private:
    void ask();
    void fill(const Json&);

    ClaimList tiers;
};

}
