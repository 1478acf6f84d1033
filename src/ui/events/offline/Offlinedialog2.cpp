/*
 * Shows what was earned offline and leads every way of claiming or leaving to one order. Code 0
 * asks for the data and shows the dialog; code 1 fills it and sets `hasRewards` and
 * `rewardsToday`, which the visible controls and the later taps depend on. VIPs claim directly,
 * while others may first get an offer to top up. The VIP level is read anew at each step, so a
 * change while the dialog is open counts.
 */
#include "ui/events/offline/Offlinedialog2.h"

#include "engine/config/BdfManager.h"
#include "engine/config/TimerFormat.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/gates.h"
#include "game/script/orders.h"

#include <map>

namespace events {

namespace {

bool claimsAsVip() { return MainPlayer::getme().vipLevel() > 0; }

items::Rewards offlineRewards(const Json& data, std::string_view set) {
    if (!data.has("item") || !data["item"].has(set)) return {};
    // Sorts the entries by number, so that "10" follows "2", and leaves out keys that read as 0.
    std::map<int, items::Reward> byKey;
    for (const auto& [key, entry] : data["item"][set].members())
        if (leadingInt(key) != 0) byKey[leadingInt(key)] = items::readReward(entry);
    items::Rewards rewards;
    for (const auto& [key, reward] : byKey) rewards.push_back(reward);
    return rewards;
}

}

Offlinedialog2::Offlinedialog2() : Q8Dialog("offlinedialog2") {
    // The back action takes the same path as button 66, so it can't skip the reminder or the
    // offer.
    onBack([this] { leave(); });
    claim.onTap([this] { onClaim(); });
    get<Q8Button>(66).onTap([this] { leave(); });
    vipLink.onTap([] {
        if (hud::openOrAlert("vipDialog")) askFor("vipDialog", "VIP_OpenPlane");
    });
    onCode(0, &Offlinedialog2::askAndShow);
    onCode(1, &Offlinedialog2::fill);
    // No data has come yet, so this hides the claim button and shows the text for nothing to
    // claim.
    showClaim();
}

void Offlinedialog2::askAndShow() {
    ask(*this, "LiXianGuaJiOpen");
    show();
}

void Offlinedialog2::fill(const Json& data) {
    constexpr int timeAway = 58, monstersKilled = 38;
    const int seconds = data.number("times", 0);
    rewardsToday = data.number("cnt", 0);
    // Depends on the time away alone, not on the reward sets, and must be set before `showClaim`
    // reads it.
    hasRewards = seconds > 0;
    get<Q8Label>(timeAway).setText(hasRewards ? secondtofulltime(seconds) : "0");
    get<Q8Label>(monstersKilled).setText(toText(data.number64("moncnt", 0)));
    showClaim();
    firstSet.show(offlineRewards(data, "1"));
    secondSet.show(offlineRewards(data, "2"));
}

void Offlinedialog2::showClaim() {
    constexpr int remark = 68, nothingToClaim = 72;
    claim.setVisible(hasRewards);
    get<Q8Label>(remark).setVisible(hasRewards);
    get<Q8Label>(nothingToClaim).setVisible(!hasRewards);
    vipLink.setVisible(hasRewards && !claimsAsVip());
}

void Offlinedialog2::onClaim() {
    if (claimsAsVip()) return claimAndClose();
    // Without VIP, the claim goes on only if this order succeeds.
    if (order("UnVipAlertmsg")) claimOrOfferTopUp();
}

// With nothing to claim it just closes. Otherwise a VIP gets a reminder whose button claims, and
// other players go on as after a tap on claim, but without the order `UnVipAlertmsg`.
void Offlinedialog2::leave() {
    constexpr int unclaimedReminder = 2;
    if (!hasRewards) return Close();
    if (!claimsAsVip()) return claimOrOfferTopUp();
    alertdialogmanager::setAlertDialog(
        *this, {.content = text("offlinesys", unclaimedReminder), .oneBtnFun = [this] { claimAndClose(); }});
}

void Offlinedialog2::claimOrOfferTopUp() {
    constexpr int topUpOffer = 3;
    // A `cnt` above 0 claims at once; 0 or a missing one brings up the choice between claiming and
    // topping up.
    if (rewardsToday > 0) return claimAndClose();
    alertdialogmanager::setAlertDialog(*this, {.content = text("offlinesys", topUpOffer),
                                               .oneBtnName = "领取",
                                               .oneBtnFun = [this] { claimAndClose(); },
                                               .twoBtnName = "充值",
                                               .twoBtnFun = hud::onCharge});
}

void Offlinedialog2::claimAndClose() {
    // If the order fails, the dialog stays open and the player can try again.
    if (order("LiXianGuaJiGet")) Close();
}

}
