/*
 * Shows a box's rewards with either a claim button or the reason why there is none. The close
 * button and a successful claim both end in `dismiss`, which tells the listeners.
 */
#include "ui/instances/tower/BoxPopup.h"

namespace instances {

BoxPopup::BoxPopup(Q8Dialog& dialog)
    : panel(dialog.get<Q8Panel>(90)), claimButton(dialog.get<Q8Button>(93)), reason(dialog.get<Q8Label>(129)),
      cells(dialog.get<Q8Panel>(92)) {
    constexpr Point place{215, 90};
    panel.setPosition(place);
    dialog.get<Q8Button>(132).onTap([this] { dismiss(); });
}

void BoxPopup::dismiss() {
    hide();
    dismissed();
}

void BoxPopup::show(Offer offer, const items::Rewards& rewards) {
    const bool claimable = offer.state == tower::Box::claimable;
    cells.show(rewards);
    claimButton.setVisible(claimable);
    // The handler owns the claim, since the tap comes after this call has returned. Only that
    // member is moved out, so `state` and `condition` can still be read below.
    claimButton.setOnTap([this, claim = std::move(offer.claim)] {
        if (claim()) dismiss();
    });
    reason.setVisible(!claimable);
    reason.setText(offer.state == tower::Box::notEarned ? offer.condition : "您已经领取过该奖励了");
    panel.show();
    panel.parent()->addChild(panel); // in front of its siblings
}

}
