#pragma once

#include "engine/component/Page.h"
#include "game/script/LeftTimeTicker.h"
#include "ui/widgets/ClaimButton.h"
#include "ui/widgets/SingleOrder.h"
#include "ui/widgets/itembox.h"

#include <deque>

namespace events {

// Four wares for a limited time, which the server replaces now and then, or when the player asks for others. It handles the server's code 8,
// which every dialog with such a shop gets. So a dialog creates its shop only when its tab is first chosen: before, it would be filled for nothing.
//
//     shop.emplace(*this, MysteryShop::Controls{.timeLeft = 179, .nextWares = 210, .refresh = 208,
//                                               .slots = {{{.name = 181, .cell = 182, .price = 184, .buy = 185}, …}}});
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

    LeftTimeTicker timeLeft, nextWares;
    std::deque<Ware> wares;
    SingleOrder refreshing;
};

}
