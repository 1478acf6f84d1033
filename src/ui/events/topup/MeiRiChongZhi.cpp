#include "ui/events/topup/MeiRiChongZhi.h"

#include "game/script/orders.h"
#include "ui/events/claimLooks.h"

namespace events {

namespace {

ClaimList::Rules tierRules() {
    return {.sheet = 37,
            .row = 25,
            .button = 30,
            .claimedMark = 31,
            .look = {.notYet = {.skin = "firstdaily_chargebtn", .colour = COLOR_CANT},
                     .claimable = {.skin = "firstdaily_chargebtn2", .colour = COLOR_CAN},
                     .claimed = {.hidden = true}},
            .request = "MeiRiChongZhiGet",
            .cellPlaces = {.at = {180, 14}, .pitch = {100, 0}, .limit = 5}};
}

// `number` also counts the tiers without "item", because the server counts them too.
std::vector<ClaimEntry> tiersIn(const Json& data) {
    std::vector<ClaimEntry> tiers;
    int number = 0;
    for (const Json& tier : data.numbered()) {
        ++number;
        if (!tier.has("item")) continue;
        tiers.push_back({.key = tier.number64("num"),
                         .state = readings::usual(tier.number("bj")),
                         .rewards = items::readRewards(tier["item"], "bind"),
                         .argument = toText(number)});
    }
    return tiers;
}

void writeTier(ClaimRow& row, const ClaimEntry& tier) {
    constexpr int anyAmount = -1;
    row.get<Q8Label>(28).setText(tier.key == anyAmount ? "任意" : toText(tier.key));
}

}

MeiRiChongZhi::MeiRiChongZhi() : Q8Dialog("meirichongzhi"), tiers(*this, tierRules()) {
    onBack([this] { Close(); });
    get<Q8Panel>(4).show();
    get<Q8Button>(1).onTap([this] { Close(); });
    onCode(0, &MeiRiChongZhi::ask);
    onCode(1, &MeiRiChongZhi::fill);
    onCode(2, [this] { hide(); });
}

void MeiRiChongZhi::ask() { askToOpen(*this, "MeiRiChongZhiOpen"); }

void MeiRiChongZhi::fill(const Json& data) {
    get<Q8Label>(34).setText(data.text("rmb"));
    tiers.show(tiersIn(data), writeTier);
    showInPlace();
}

}
