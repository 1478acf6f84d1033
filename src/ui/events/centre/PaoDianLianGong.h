/*
 * Declares the dialog and the group of controls that makes up one spot.
 */
#pragma once

#include "ui/widgets/ClaimButton.h"
#include "ui/widgets/SlidingEntry.h"
#include "ui/widgets/itembox.h"

namespace events {

// Up to three rewards for training without a fight. Some cost ingots.
class PaoDianLianGong final : public SlidingEntry {
public:
    PaoDianLianGong();

private:
    struct Spot {
        Spot(Q8Dialog&, int place, int costLabel, int claimButton);
        void fill(const Json&);
        void setVisible(bool);

        itembox cell;
        Q8Label& cost;
        Q8Button& button;
        // Must stay below button: members are initialised in the order of their declaration, and
        // the constructor hands the member button to claim.
        ClaimButton claim;
    };
    void fill(const Json& list);

    std::array<Spot, 3> spots{Spot{*this, 49, 64, 67}, Spot{*this, 50, 65, 68}, Spot{*this, 51, 66, 69}};
};

}
