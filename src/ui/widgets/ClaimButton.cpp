#include "ui/widgets/ClaimButton.h"

const ClaimFace& ClaimButton::face() const {
    if (shown == ClaimState::claimable) return look.claimable;
    return shown == ClaimState::claimed ? look.claimed : look.notYet;
}

void ClaimButton::show(ClaimState state) {
    asked.answered();
    shown = state;
    const ClaimFace& now = face();
    button.setVisible(!now.hidden);
    if (!now.skin.empty()) button.setBgImage(now.skin, look.skinStates);
    if (!now.caption.empty()) button.setText(now.caption);
    if (!now.front.empty()) button.setFgImage(now.front);
    if (now.colour) button.setTextColor(*now.colour);

    if (look.refusal == ClaimLook::untouchable) button.touchable = state == ClaimState::claimable;
    else if (look.refusal == ClaimLook::disabled) button.setEnabled(state == ClaimState::claimable);

    if (marks.claimed) marks.claimed->setVisible(state == ClaimState::claimed);
    if (marks.notYet) marks.notYet->setVisible(state == ClaimState::notYet);
}
