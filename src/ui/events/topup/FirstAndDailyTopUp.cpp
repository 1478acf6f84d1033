#include "ui/events/topup/FirstAndDailyTopUp.h"

#include "game/creatures/sounds.h"
#include "game/events/rewards.h"
#include "game/hud/GameData.h"
#include "game/hud/gates.h"
#include "game/script/orders.h"

namespace events {

FirstAndDailyTopUp::FirstAndDailyTopUp() : Q8Dialog("firstAndDailyTopUp") {
    onBack([this] { Close(); });
    get<Q8Button>(1).onTap([this] { Close(); });
    topUp.onTap([this] {
        hud::onCharge();
        Close();
    });
    claim.onTap([this] {
        if (order("FirstChargeGet")) Close();
    });
    onCode(0, &FirstAndDailyTopUp::ask);
    onCode(20, &FirstAndDailyTopUp::ask);
    onCode(1, &FirstAndDailyTopUp::fill);

    hud::GameData& known = hud::GameData::getme(); // other screens open this dialog without asking the server
    offer(known.hasCharged && !known.hasGotFirstCharge ? ClaimState::claimable : ClaimState::notYet);
    showGifts(known.chargeItems());
}

void FirstAndDailyTopUp::onShow() { playOpenDialogSound(*this); }

void FirstAndDailyTopUp::ask() {
    ::ask(*this, "FirstChargeOpen");
    show();
}

void FirstAndDailyTopUp::fill(const Json& data) {
    const Json listed = data["item"];
    offer(data.number("bj") == 0 ? ClaimState::notYet : ClaimState::claimable);
    showGifts(listed);
    hud::GameData::getme().setChargeItems(listed); // last: the data aren't kept if `showGifts` throws
}

void FirstAndDailyTopUp::offer(ClaimState state) {
    topUp.setVisible(state == ClaimState::notYet);
    claim.setVisible(state == ClaimState::claimable);
}

void FirstAndDailyTopUp::showGifts(const Json& listed) { gifts.show(readRewards(listed.sequence(), {.binding = "bing"})); }

}
