/*
 * Pages of a dialog that show rewards and send the orders to buy or claim them. A constructor
 * wires the buttons and registers a handler by code, and the handler turns the server's data into
 * pictures, reward cells and the state of a claim button. The gift page asks for one gift at a
 * time, while the boss page gets its groups in one message, keeps them and turns between them
 * without a new request. Both order what was last shown, by `shownGift` or `shownGroup`.
 */
#include "ui/events/opening/rewardPages.h"

#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/events/rewards.h"
#include "game/hud/gates.h"
#include "game/script/orders.h"

namespace events {

namespace {

// Gift n has the button at index n - 1, so the order here decides which number `select` sends.
constexpr int giftButtons[] = {189, 190, 191, 192};

ClaimLook giftLook() {
    return {.notYet = {.caption = "领取礼包"},
            .claimable = {.caption = "领取礼包"},
            .claimed = {.caption = "已购买"},
            .refusal = ClaimLook::disabled};
}

// Shows the cell's item as refined.
void refine(itembox& cell, const Json& properties) {
    items::stItem item = cell.getStitem();
    for (const auto& [type, value] : properties.members())
        item.Nonpareils.push_back({items::fineCastSource, i8(leadingInt(type)), value.number()});
    // `item` is a copy, so the cell shows the added properties only after this call.
    cell.setitem(item);
}

}

GiftPage::GiftPage(Q8Dialog& frame) : Page(frame), buy(get<Q8Button>(13), giftLook()) {
    // `gift` lives across the iterations and each handler keeps its own copy: button 189 selects
    // gift 1, button 192 gift 4.
    for (int gift = 1; const int button : giftButtons) get<Q8Button>(button).onTap([this, gift = gift++] { select(gift); });
    description.setWordWrap(true);
    selection.touchable = false; // it covers a button
    buy.onTap([this] { purchase.order("TeHuiBuy", shownGift); });
    onCode(2, &GiftPage::fill);
}

void GiftPage::openOnce() {
    // `exchange` returns the old value, so a second call keeps the gift that the player has chosen
    // since.
    if (!std::exchange(hasAsked, true)) select(1);
}

void GiftPage::select(int gift) {
    selection.setPosition(get<Q8Button>(giftButtons[gift - 1]).position());
    buy.show(ClaimState::notYet); // disabled until the server says what is for sale
    turned.ask(*this, "TeHuiClientOpen", gift);
}

void GiftPage::fill(const Json& data) {
    if (!turned.answered()) return;
    // The order to buy sends this id and not the tapped number, so it names the gift whose answer
    // is on the page.
    shownGift = data.number("id");
    picture.setBgImage("thda" + toText(shownGift), "1");
    description.setText(formatText(text("kaifuhuodong", shownGift), data.text("yuanbao")));
    buy.show(readings::forSaleAtZero(data.number("bj")));

    const std::vector<Json> listed = data["item"].numbered();
    content.show(items::readRewards(data["item"]));
    // Cells and entries are matched by index, which relies on `readRewards` keeping the order of
    // `numbered()`. The loop counts cells because the row is limited to 8.
    for (std::size_t i = 0; i < content.size(); ++i)
        if (listed[i].has("SeniorData")) refine(content[i], listed[i]["SeniorData"]);
}

namespace {

// `refusal` differs from the other looks here because a tap in the `notYet` state has work to do:
// `huntOrClaim` leads to the bosses.
ClaimLook bossLook() {
    return {.notYet = {.caption = "前往击杀"},
            .claimable = {.caption = "领取奖励"},
            .claimed = {.caption = "已领取"},
            .refusal = ClaimLook::never};
}

}

BossPage::BossPage(Q8Dialog& frame) : Page(frame), claim(get<Q8Button>(24), bossLook()) {
    claim.onTap([this] { huntOrClaim(); });
    previous.onTap([this] { showGroup(shownGroup - 1); });
    next.onTap([this] { showGroup(shownGroup + 1); });
    // No groups have come yet, so this only hides both arrows.
    showGroup(1);
    onCode(3, &BossPage::fill);
}

void BossPage::fill(const Json& data) {
    timeLeft.start(data.number("leftsec", 0));
    groups = data.sequence();
    // Keeps the player's place when the data is refreshed.
    showGroup(shownGroup);
}

void BossPage::showGroup(int number) {
    constexpr int title = 54, picture = 58;
    const int last = int(groups.size());
    // With 3 groups, 4 becomes 3 and 0 becomes 1. With none, `min` gives 0 and the outer `max`
    // restores 1, so the number stays valid for the next message.
    shownGroup = std::max(std::min(number, last), 1);
    previous.setVisible(shownGroup > 1);
    next.setVisible(shownGroup < last);
    if (groups.empty()) return;

    const Json& group = groups[std::size_t(shownGroup - 1)];
    get<Q8Panel>(title).setBgImage("kfqmbosswenzi" + toText(shownGroup), "1");
    get<Q8Panel>(picture).setBgImage("kfqmbosslb" + toText(shownGroup), "1");
    claim.show(readings::usualElseNotYet(group.number("bj")));
    showBosses(group["boss"].sequence());
    reward.show(readRewards(group["item"].sequence()));
}

void BossPage::showBosses(const std::vector<Json>& listed) {
    constexpr std::size_t slots = 4;
    constexpr int name = 56, killedMark = 72;
    bosses.clear();
    for (std::size_t i = 0; i < std::min(listed.size(), slots); ++i) {
        Row& boss = bosses.add();
        boss.get<Q8Label>(name).setText(mydb_gamecfg::getme().monster(listed[i].number("bossid")).showName);
        boss.get<Q8Panel>(killedMark).setVisible(listed[i].number("bj") != 0);
    }
}

void BossPage::huntOrClaim() {
    if (claim.state() == ClaimState::notYet) {
        frame.Close();
        hud::openOrAlert("BossJiZhan");
    } else {
        order("QuanMingBossGet", shownGroup);
    }
}

namespace {

ClaimLook royalCityLook() {
    return {.notYet = {.caption = "领取"},
            .claimable = {.caption = "领取"},
            .claimed = {.caption = "已领取"},
            .refusal = ClaimLook::disabled};
}

}

RoyalCityPage::RoyalCityPage(Q8Dialog& frame) : Page(frame), claim(get<Q8Button>(73), royalCityLook()) {
    claim.onTap([] { order("LongChengGet"); });
    onCode(4, &RoyalCityPage::fill);
}

void RoyalCityPage::fill(const Json& data) {
    timeLeft.start(data.number("leftsec", 0));
    // This message writes its keys as `Bj` and `Item`, with capitals, unlike those of the other
    // pages.
    claim.show(readings::usualElseNotYet(data.number("Bj")));
    reward.show(items::readRewards(data["Item"]));
}

}
