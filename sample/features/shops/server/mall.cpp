/*
 * Sells single items from a fixed price table and bundles with a limit per player. Requests arrive
 * as messages or as script requests and go to sellWare or sellBundle, which find the entry and
 * work out the total price. Both then leave the exchange to handOver, which checks the funds,
 * gives the items, charges and reports the new balance. The resulting Outcome goes back to the
 * client through tellOutcome. The bundles a player has bought are kept in the state of the role.
 */
#include "features/shops/server/shares.h"
#include "game/shops/records.h"

namespace shops::server {

namespace {

// The numbers themselves are sent to the client, so changing the order changes the text that the
// player sees.
enum Outcome : i8 { bought, notSold, tooDear, bagFull, limitReached, notNeeded }; // the client shows text("npctrade", outcome)

struct Ware {
    u32 itemId;
    ShopType shop;
    u32 price;
    CostType currency = CostType::ingots;
};
// clang-format off
constexpr Ware wares[] = {
    {200, ShopType::materials, 1},     {201, ShopType::materials, 5},     {210, ShopType::materials, 20},
    {211, ShopType::materials, 90},    {212, ShopType::materials, 400},   {25, ShopType::materials, 20},
    {619, ShopType::materials, 10},    {620, ShopType::materials, 30},    {621, ShopType::materials, 90},
    {112, ShopType::materials, 60},    {353, ShopType::materials, 250},

    {31001, ShopType::skillBooks, 50}, {31003, ShopType::skillBooks, 50}, {31004, ShopType::skillBooks, 50},
    {31006, ShopType::skillBooks, 50}, {32002, ShopType::skillBooks, 50}, {32004, ShopType::skillBooks, 80},
    {32005, ShopType::skillBooks, 80}, {32008, ShopType::skillBooks, 80}, {33001, ShopType::skillBooks, 50},
    {33002, ShopType::skillBooks, 50}, {33004, ShopType::skillBooks, 80}, {33005, ShopType::skillBooks, 80},

    {102, ShopType::supplies, 5},      {104, ShopType::supplies, 5},      {501, ShopType::supplies, 30},
    {502, ShopType::supplies, 80},     {1401, ShopType::supplies, 100},   {1402, ShopType::supplies, 450},
    {1301, ShopType::supplies, 60},    {1302, ShopType::supplies, 120},
    {20054, ShopType::supplies, 20},   {20055, ShopType::supplies, 90},   {26, ShopType::supplies, 10},
    {84, ShopType::supplies, 45},      {91, ShopType::supplies, 160},     {617, ShopType::supplies, 5},
    {101, ShopType::supplies, 200, CostType::gold},        {65, ShopType::supplies, 20, CostType::giftCoupons},

    {8101, ShopType::sundries, 20, CostType::giftCoupons}, {415, ShopType::sundries, 2, CostType::giftCoupons},
    {416, ShopType::sundries, 2, CostType::giftCoupons},   {617, ShopType::sundries, 5, CostType::giftCoupons},
    {120, ShopType::sundries, 3, CostType::giftCoupons},   {28, ShopType::sundries, 30, CostType::giftCoupons},
};
// clang-format on

struct Bundle {
    u32 itemId;
    int count;
    u32 ingots;
    int limit;
};
// Each row holds the item, the pieces in a bundle, the ingots for a bundle and the bundles a
// player may buy. Clients name a bundle by its position counted from 1, and BundlesBought counts
// by the same position, so reordering rows assigns old counts to other bundles.
constexpr Bundle timeLimited[] = {{621, 10, 680, 2}, {212, 1, 280, 5},  {1402, 1, 300, 1},
                                  {502, 3, 160, 3},  {201, 50, 180, 5}, {25, 5, 70, 10}};

// Counts bundles, not pieces: two purchases of {621, 10, 680, 2} count as 2, although the player
// gets 20 pieces.
struct BundlesBought {
    std::array<int, std::size(timeLimited)> counts{};

    std::string json() const {
        std::string members;
        for (std::size_t i = 0; i < counts.size(); ++i) members += formatText(R"(%s"%d": %d)", i ? ", " : "", i + 1, counts[i]);
        return '{' + members + '}';
    }
};

void tellCatalogue(Visitor& visitor, const stMallGetAllItemEncoder&) {
    stMallGetAllItemRetDecoder catalogue;
    for (const Ware& ware : wares)
        catalogue.items.push_back({.dwItemid = ware.itemId,
                                   .dwPrices = ware.price,
                                   .btType = ware.shop,
                                   .btCostType = ware.currency,
                                   .nMinBuyCount = 1,
                                   .boShow = true});
    visitor.send(catalogue);
}

// Here `price` is the total for all pieces. The items are given before anything is charged, so a
// full bag costs the player nothing.
Outcome handOver(Visitor& visitor, u32 itemId, int count, i64 price, CostType currency) {
    items::server::Belongings& own = visitor.role.state<items::server::Belongings>();
    // Gift coupons and ingots are plain balances and share this reference. For gold it is left
    // unused, because canPay and pay handle that currency.
    u32& premium = currency == CostType::giftCoupons ? own.giftCoupons : own.money;
    const bool takesGold = currency == CostType::gold;
    if (takesGold ? !items::server::canPay(visitor, price) : premium < price) return tooDear;
    if (!items::server::give(visitor, int(itemId), count)) return bagFull;
    // The narrowing cast below loses nothing, since the check above has shown that the price is no
    // more than a u32 balance.
    if (takesGold) items::server::pay(visitor, price);
    else premium -= u32(price);
    items::server::tellBaseValues(visitor);
    visitor.send(stMallBuyItemRet{i32(price), i32(itemId), count});
    return bought;
}

// An item may be in two shops. If the player's request names neither, the first counts.
Outcome sellWare(Visitor& visitor, u32 itemId, int count, ShopType shop = ShopType::materials) {
    const Ware* ware = std::ranges::find_if(wares, [&](const Ware& each) { return each.itemId == itemId && each.shop == shop; });
    // For example, item 617 costs 5 ingots among the supplies and 5 gift coupons among the
    // sundries. Asked for without a shop, it isn't found among the materials, so the first row
    // with its id counts and the player pays ingots.
    if (ware == std::end(wares)) ware = std::ranges::find(wares, itemId, &Ware::itemId);
    if (ware == std::end(wares) || count < 1 || !items::getItemBase(int(itemId))) return notSold;
    // Widened before multiplying, because a large count times the price can exceed 32 bits.
    return handOver(visitor, itemId, count, i64{ware->price} * count, ware->currency);
}

void tellBundles(Visitor& visitor, const Fields<','>&) {
    std::string entries;
    for (int index = 1; const Bundle& bundle : timeLimited)
        entries += formatText(R"(%s"%d": {"itemid": %d, "num": %d, "price": %d, "limitcnt": %d})", entries.empty() ? "" : ", ",
                              index++, bundle.itemId, bundle.count, bundle.ingots, bundle.limit);
    visitor.script(formatText(R"(opendialog`malldialog`1`{"itemtab": {%s}, "statusatab": %s})", entries,
                              visitor.role.state<BundlesBought>().json()));
}

// Takes the position counted from 1 and the number of bundles, not of pieces.
Outcome sellBundle(Visitor& visitor, int index, int count) {
    if (index < 1 || index > std::ssize(timeLimited) || count < 1) return notSold;
    const Bundle& bundle = timeLimited[index - 1];
    BundlesBought& had = visitor.role.state<BundlesBought>();
    int& already = had.counts[std::size_t(index - 1)];
    // Compared with what is left rather than added to `already`, so a huge count can't overflow.
    // With a limit of 5 and 3 bought, 2 are left and a request for 3 is refused.
    if (count > bundle.limit - already) return limitReached;
    const Outcome outcome = handOver(visitor, bundle.itemId, bundle.count * count, i64{bundle.ingots} * count, CostType::ingots);
    if (outcome == bought) already += count;
    // Sent after a failed handOver too, with the counts unchanged.
    visitor.script("opendialog`malldialog`2`" + had.json());
    return outcome;
}

void tellOutcome(Visitor& visitor, Outcome outcome) { visitor.send(stToNpcCancel{stToNpcCancel::mallPurchase, outcome}); }

}

void installMall(Realm& realm) {
    realm.on(tellCatalogue);
    realm.on([](Visitor& visitor, const stMallBuyItemEncoder& asked) {
        tellOutcome(visitor, sellWare(visitor, asked.dwBaseID, asked.nCount, asked.btType));
    });
    // The argument is the item's id, followed by a digit for the currency.
    realm.answers.onRequest("goumai_sys", [](Visitor& visitor, const Fields<','>& arguments) {
        // Dropping the last digit turns 14022 into item 1402. The digit itself isn't used, as the
        // currency comes from the price table.
        const int baseId = arguments.number(0) / 10;
        const Outcome outcome = items::server::isUseless(visitor, baseId) ? notNeeded : sellWare(visitor, u32(baseId), 1);
        if (outcome == bought) visitor.notice("购买成功");
        tellOutcome(visitor, outcome);
    });
    realm.answers.onRequest("TimeLimitMallPanel", tellBundles);
    realm.answers.onRequest("BuyTimeLimitMallItem", [](Visitor& visitor, const Fields<','>& arguments) {
        tellOutcome(visitor, sellBundle(visitor, arguments.number(0), arguments.number(1)));
    });
}

}
