/*
 * Fills the pages for login gifts and for packs on sale. Each message becomes a list of
 * `ClaimEntry`, which a `ClaimList` shows with a function that writes the page's own labels into
 * the row. The login page hands its list over, while the pack page keeps it to draw again without
 * a new message.
 */
#include "ui/events/merge/giftPages.h"

#include "game/creatures/MainPlayer.h"
#include "game/events/rewards.h"
#include "game/items/purse.h"
#include "game/script/formats.h"
#include "ui/events/claimLooks.h"

namespace events {

namespace {

ClaimList::Rules loginGiftRules() {
    return {
        .sheet = 142, .row = 4, .button = 7, .cells = 6, .claimedMark = 125, .look = looks::kfan(), .request = "HeQuLoginGet"};
}

}

LoginGiftPage::LoginGiftPage(Q8Dialog& frame) : Page(frame), gifts(frame, loginGiftRules()) { onCode(1, &LoginGiftPage::fill); }

void LoginGiftPage::fill(const Json& data) {
    constexpr int dayLabel = 5;
    std::vector<ClaimEntry> days;
    // The days and the time left are members of the same object, so this key has to be passed
    // over.
    for (const auto& [key, day] : data.members())
        if (key != "leftsec")
            days.push_back({.key = day.number("index"),
                            .state = readings::usual(day.number("bj")),
                            .rewards = items::readRewards(day["item"], "bind")});
    gifts.show(std::move(days), [](ClaimRow& row, const ClaimEntry& day) {
        row.get<Q8Label>(dayLabel).formatText(changeNumberToChinese(day.key));
    });
    timeLeft.start(data.number("leftsec", 0));
}

namespace {

ClaimList::Rules packRules() {
    ClaimLook look = looks::kfan();
    look.claimed = look.notYet; // a sold-out pack keeps its button
    return {.sheet = 158, .row = 152, .button = 155, .cells = 154, .look = look, .request = "HeQuBianQiangBuy"};
}

void writePack(ClaimRow& row, const ClaimEntry& pack) {
    Q8Label& price = row.get<Q8Label>(153);
    Q8Label& leftToBuy = row.get<Q8Label>(159);
    price.formatText(pack.data.text("yuanbao"));
    // The colour depends on the player's money at this moment, so it goes stale unless the rows
    // are drawn again.
    price.setTextColor(greenIf(items::isMoneySatisfy(pack.data.number64("yuanbao"))));

    // Without a non-zero `show`, the number left isn't shown, though it still decides whether the
    // pack is sold out.
    leftToBuy.setVisible(pack.data.number("show", 0) != 0);
    leftToBuy.formatText(pack.data.number("leftcnt"));
}

}

PackPage::PackPage(Q8Dialog& frame) : Page(frame), packs(frame, packRules()) {
    onCode(6, &PackPage::fill);
    // A purchase or top-up changes which prices he can pay. Before the first message `offered` is
    // empty, so this shows no packs.
    listen(MainPlayer::getme().m_dwMoney.changed, [this](u32) { packs.show(offered, writePack); });
}

void PackPage::fill(const Json& data) {
    // Each message replaces the list; without this, the packs would pile up.
    offered.clear();
    for (const Json& pack : numberedFromOne(data["item"]))
        offered.push_back({.key = pack.number("index"),
                           .state = readings::soldAtZero(pack.number("leftcnt")),
                           .rewards = items::readRewards(pack["item"], "bind"),
                           .data = pack});
    packs.show(offered, writePack);
    timeLeft.start(data.number("leftsec", 0));
}

}
