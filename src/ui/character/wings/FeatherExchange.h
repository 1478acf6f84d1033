#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/Drawer.h"
#include "ui/widgets/itembox.h"

#include <deque>
#include <map>

namespace character {

enum Feather { plainFeather = 619, fineFeather = 620, rareFeather = 621 };

// The wing page's drawer, in which materials are exchanged for the two better feathers.
class FeatherExchange {
public:
    explicit FeatherExchange(Q8Dialog& frame);

    void setOffered(bool offered) { panel.setVisible(offered); }
    void SetWingExchange(const Json& byFeather);
    void showCosts(); // in red if the bag holds too little

private:
    struct Offer {
        int feather;
        int cell, name, needed, owned, button; // control ids; a layout may lack `owned`
    };
    static constexpr Offer offers[] = {{fineFeather, 838, 840, 842, 858, 841}, {rareFeather, 879, 880, 882, 1700, 881}};
    struct Cost {
        int material, needed;
    };
    void showCost(const Offer&, Cost);

    Q8Dialog& frame;
    Q8Panel& panel = frame.get<Q8Panel>(831);
    Drawer drawer{frame.get<Q8Panel>(406), panel, {.open = {0, 400}, .closed = {0, 634}}};
    std::deque<itembox> cells;
    std::map<int, Cost> costs; // by feather; empty until the server has sent them
};

}
