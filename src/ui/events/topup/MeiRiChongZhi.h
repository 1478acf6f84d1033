#pragma once

#include "ui/events/ClaimList.h"

namespace events {

// Gifts for what has been topped up today, in tiers.
class MeiRiChongZhi final : public Q8Dialog {
public:
    MeiRiChongZhi();

private:
    void ask();
    void fill(const Json&);

    ClaimList tiers;
};

}
