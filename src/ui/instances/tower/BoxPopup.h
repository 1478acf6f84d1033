#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/instances/trialTower.h"
#include "ui/widgets/RewardRow.h"

namespace instances {

// Shows what a box of the trial tower holds, with the button that claims it or the reason why there is none.
class BoxPopup {
public:
    explicit BoxPopup(Q8Dialog&);

    struct Offer {
        tower::Box state = tower::Box::notEarned;
        std::string condition;       // shown while it isn't earned
        std::function<bool()> claim; // false: it was refused, and the popup stays
    };
    void show(Offer, const items::Rewards&);
    void empty() { cells.show({}); }
    void hide() { panel.hide(); }
    bool isShown() const { return panel.visible(); }

    Signal<> dismissed; // by one of its two buttons
    Q8Panel& panel;

private:
    void dismiss();

    Q8Button& claimButton;
    Q8Label& reason;
    RewardRow cells;
};

}
