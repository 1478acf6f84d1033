#pragma once

#include "ui/events/NewWares.h"
#include "ui/widgets/ClaimButton.h"
#include "ui/widgets/SingleOrder.h"
#include "ui/widgets/itembox.h"

#include <deque>

namespace events {

// Four wares that the server replaces from time to time, or when the player taps `refresh`. Create the shop only when its tab is
// first chosen: the dialog must ignore wares that it hasn't asked for.
class MysteryShop final : public Page {
public:
    struct Slot {
        int name, cell, price, buy;
    };
    struct Controls {
        int timeLeft, nextWares; // labels: the time until the shop closes, and until its wares change
        int refresh;
        std::array<Slot, 4> slots;
    };
    MysteryShop(Q8Dialog&, const Controls&);

private:
    struct Ware {
        Ware(Q8Dialog&, const Slot&);
        void show(const Json&);

        Q8Label &name, &price;
        itembox cell;
        ClaimButton buy;
    };
    void fill(const Json&);

    Q8Button& refresh;
    LeftTimeTicker timeLeft;
    bool isOnSale = true; // false while the server may have other wares than are shown
    NewWares newWares;
    std::deque<Ware> wares;
    SingleOrder refreshing;
};

}
