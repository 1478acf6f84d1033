#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/instances/trialTower.h"
#include "ui/widgets/RewardRow.h"

namespace instances {

// Shows what a box of the trial tower contains, and claims it.
class BoxPopup {
public:
    explicit BoxPopup(Q8Dialog&);

    struct Offer {
        tower::Box state = tower::Box::notEarned;
        std::string condition;       // shown if the box isn't earned yet
        std::function<bool()> claim; // returns false without a connection; the popup then stays
    };
    void show(Offer, const items::Rewards&);
    void empty() { cells.show({}); }
    void hide() { panel.hide(); }
    bool isShown() const { return panel.visible(); }

    Signal<> dismissed; // emitted when one of its buttons has closed it
    Q8Panel& panel;

private:
    void dismiss();

    Q8Button& claimButton;
    Q8Label& reason;
    RewardRow cells;
};

}
