/*
 * Fills three shop pages in the same way: a server message goes to the page's `fill`, which starts
 * the time left, makes a claim entry for each ware and passes the entries to a `ClaimList`. The
 * list's rules name the controls, the look and the request for a purchase, while a small function
 * given with the entries writes the price and other texts into each row.
 */
#include "ui/events/wonderful/shopPages.h"

#include "game/events/rewards.h"
#include "ui/events/claimLooks.h"

namespace events {

namespace {

ClaimList::Rules dailyPackRules(const Q8Component& pattern) {
    // `spacedRows` takes the row's height from the template: rows 96 high are placed every 100,
    // with a margin of 4 before the first.
    return {.sheet = 410,
            .row = 411,
            .button = 412,
            .cells = 421,
            .look = looks::ware(),
            .request = "EverydayBuyPacks",
            .order = ClaimOrder::asSent,
            .rowPlaces = spacedRows(pattern)};
}

ClaimList::Rules panicOfferRules() {
    // Names no `cells` panel and gives a point for the item's place instead.
    return {.sheet = 69,
            .row = 70,
            .button = 72,
            .look = looks::ware(),
            .request = "LimitTimePanicBuy",
            .order = ClaimOrder::asSent,
            .cellPlaces = {.at = {70, 18}}};
}

ClaimList::Rules giftBagRules(const Q8Component& pattern) {
    // Sorted in descending order, unlike the other two shops, which keep the server's order.
    return {.sheet = 54,
            .row = 55,
            .button = 57,
            .cells = 58,
            .look = {.claimable = {.skin = "kfan2", .colour = COLOR_CAN}, .claimed = {.skin = "kfan1", .colour = COLOR_CANT}},
            .request = "BuyLimitTimeGiftBag",
            .order = ClaimOrder::descending,
            .rowPlaces = spacedRows(pattern)};
}

}

BuyEveryDayPanel::BuyEveryDayPanel(Q8Dialog& frame) : Page(frame), packs(frame, dailyPackRules(get<Q8Panel>(411))) {
    onCode(14, &BuyEveryDayPanel::fill);
}

void BuyEveryDayPanel::fill(const Json& data) {
    constexpr int priceLabel = 413, nameLabel = 420;
    constexpr std::string_view names[] = {"至尊礼包", "豪华礼包", "必买礼包"};
    // A `lefttime` above 0 counts down to a new request for the page, while 0 starts no countdown
    // and leaves the packs on sale.
    newPacks.countDown(data.number("lefttime", 0));
    std::vector<ClaimEntry> entries;
    for (const Json& pack : numberedFromOne(data))
        entries.push_back({.key = pack.number("index"),
                           .state = readings::soldAtZero(pack.number("leftcnt")),
                           .rewards = readRewards(numberedFromOne(pack), {.id = "itemid", .binding = "bind"}),
                           .data = pack});
    packs.show(std::move(entries), [&](ClaimRow& row, const ClaimEntry& pack) {
        row.get<Q8Label>(priceLabel).setText(pack.data.text("rmb", "") + "元宝");
        // Names go by `index`, from 1 to 3: pack 2 is "豪华礼包". For another index the label keeps
        // its text, and the array isn't read out of range.
        if (pack.key >= 1 && pack.key <= std::ssize(names)) row.get<Q8Label>(nameLabel).setText(std::string{names[pack.key - 1]});
    });
}

LimitedItemPanel::LimitedItemPanel(Q8Dialog& frame) : Page(frame), offers(frame, panicOfferRules()) {
    onCode(7, &LimitedItemPanel::fill);
}

void LimitedItemPanel::fill(const Json& data) {
    constexpr int priceLabel = 75;
    std::vector<ClaimEntry> entries;
    // The offer is itself the reward: item and price lie in the same object, so each row has one
    // item.
    for (const Json& offer : data.sequence())
        entries.push_back({.key = offer.number("index"),
                           .state = readings::soldAtZero(offer.number("flag")),
                           .rewards = {items::readReward(offer)},
                           .data = offer});
    offers.show(std::move(entries), [](ClaimRow& row, const ClaimEntry& offer) {
        row.get<Q8Label>(priceLabel).setText(offer.data.text("price", ""));
    });
    timeLeft.start(data.number("lefttime", 0));
}

BuyLimitGiftPanel::BuyLimitGiftPanel(Q8Dialog& frame) : Page(frame), bags(frame, giftBagRules(get<Q8Panel>(55))) {
    onCode(9, &BuyLimitGiftPanel::fill);
}

void BuyLimitGiftPanel::fill(const Json& data) {
    constexpr int costLabel = 56, countLabel = 60;
    timeLeft.start(data.number("lefttime", 0));
    description.setText(data.text("context", ""));
    std::vector<ClaimEntry> entries;
    // `leftcnt` is used twice: as a number it decides the state, where 0 means sold out, and below
    // it is the text for the count.
    for (const Json& bag : numberedFromOne(data))
        entries.push_back({.key = bag.number("index"),
                           .state = readings::soldAtZero(bag.number("leftcnt")),
                           .rewards = readRewards(numberedFromOne(bag), {.binding = "bind"}),
                           .data = bag});
    bags.show(std::move(entries), [](ClaimRow& row, const ClaimEntry& bag) {
        row.get<Q8Label>(costLabel).setText("消耗" + bag.data.text("rmb", "") + "元宝");
        row.get<Q8Label>(countLabel).setText(bag.data.text("leftcnt"));
    });
}

}
