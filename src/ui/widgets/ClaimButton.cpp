/*
 * Dresses a button and its optional marks for one of three claim states. The button is disabled
 * from construction until the first `show` reports the state, and each `show` then applies that
 * state's face, refusal and marks.
 */
#include "ui/widgets/ClaimButton.h"

ClaimButton::ClaimButton(Q8Button& button, ClaimLook look, ClaimMarks marks)
    : told(button), button(button), look(std::move(look)), marks(marks) {
    // Calls `dress` and not `show`, which would count as the server's answer and enable the
    // button.
    dress(ClaimState::notYet);
}

const ClaimFace& ClaimButton::face() const {
    if (shown == ClaimState::claimable) return look.claimable;
    return shown == ClaimState::claimed ? look.claimed : look.notYet;
}

void ClaimButton::show(ClaimState state) {
    // Must precede `dress`: the first answer enables the button, and with `disabled` a state
    // without a claim has to disable it again afterwards.
    told.answered();
    dress(state);
}

void ClaimButton::dress(ClaimState state) {
    // `face` reads `shown`, so this comes first.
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
