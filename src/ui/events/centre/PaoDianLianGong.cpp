/*
 * Offers up to three rewards from the server's message with code 1, and sends Pd_lingQu with the
 * number of the spot that the player taps. Each message refills the spots by position and opens
 * the dialog if it is closed.
 */
#include "ui/events/centre/PaoDianLianGong.h"

#include "game/script/orders.h"

namespace events {

PaoDianLianGong::Spot::Spot(Q8Dialog& dialog, int place, int costLabel, int claimButton)
    : cell(dialog.get<Q8Panel>(place)), cost(dialog.get<Q8Label>(costLabel)), button(dialog.get<Q8Button>(claimButton)),
      claim(button,
            {.notYet = {.skin = "an3"}, .claimable = {.skin = "an1"}, .claimed = {.skin = "an3"}, .skinStates = "1,11,21"}) {}

void PaoDianLianGong::Spot::fill(const Json& reward) {
    const i64 price = reward.number64("yb", 0);
    cell.setItemIdandCount(reward.number("index"));
    cost.setText(price == 0 ? "免费" : formatText("花费%d元宝", price));
    // An absent stata reads as 1, so only an explicit 0 makes the reward claimable.
    claim.show(reward.number("stata", 1) == 0 ? ClaimState::claimable : ClaimState::notYet);
}

void PaoDianLianGong::Spot::setVisible(bool on) {
    cell.setVisible(on);
    cost.setVisible(on);
    button.setVisible(on);
}

PaoDianLianGong::PaoDianLianGong() : SlidingEntry("paodianliangong", {.closeButton = 43, .silent = true}) {
    // The post-increment hands each lambda the old value, so the spots send 1, 2 and 3.
    for (int number = 1; Spot & spot : spots) spot.claim.onTap([number = number++] { order("Pd_lingQu", number); });
    onCode(1, &PaoDianLianGong::fill);
}

void PaoDianLianGong::fill(const Json& list) {
    const std::vector<Json> rewards = list.sequence();
    for (std::size_t i = 0; i < spots.size(); ++i) {
        // A spot without a reward keeps its old contents and is only hidden; a fourth reward is
        // ignored.
        if (i < rewards.size()) spots[i].fill(rewards[i]);
        spots[i].setVisible(i < rewards.size());
    }
    if (!isOpen()) show();
}

}
