#include "features/items/server/Belongings.h"
#include "features/shops/server/premium.h"
#include "game/shops/records.h"

namespace shops::server {

namespace {

enum Outcome : i8 { bought, notSold, tooDear, bagFull }; // the entries of the string table's "npctrade"

struct Ware {
    u32 itemId;
    ShopType shop;
    u32 price;
    CostType currency = CostType::ingots;
};
constexpr Ware wares[] = {
    {200, ShopType::materials, 1},     {201, ShopType::materials, 5},     {210, ShopType::materials, 20},
    {211, ShopType::materials, 90},    {212, ShopType::materials, 400},   {25, ShopType::materials, 20},
    {619, ShopType::materials, 10},    {620, ShopType::materials, 30},    {621, ShopType::materials, 90},
    {31001, ShopType::skillBooks, 50}, {31004, ShopType::skillBooks, 50}, {32002, ShopType::skillBooks, 50},
    {33002, ShopType::skillBooks, 50}, {1401, ShopType::supplies, 100},   {1402, ShopType::supplies, 450},
    {20054, ShopType::supplies, 20},   {20055, ShopType::supplies, 90},   {8101, ShopType::sundries, 20, CostType::giftCoupons},
    {13, ShopType::supplies, 10},      {20079, ShopType::supplies, 30},   {65, ShopType::supplies, 20, CostType::giftCoupons},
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

Outcome sellWare(Visitor& visitor, u32 itemId, int count) {
    const Ware* ware = std::ranges::find(wares, itemId, &Ware::itemId);
    if (ware == std::end(wares) || count < 1) return notSold;
    items::server::Belongings& own = visitor.role.state<items::server::Belongings>();
    u32& balance = ware->currency == CostType::giftCoupons ? own.giftCoupons : own.money;
    const i64 price = i64{ware->price} * count;
    if (balance < price) return tooDear;
    if (!items::server::give(visitor, int(itemId), count)) return bagFull;
    balance -= u32(price);
    items::server::tellBaseValues(visitor);
    visitor.send(stMallBuyItemRet{i32(price), i32(itemId), count});
    return bought;
}

void answerPurchase(Visitor& visitor, u32 itemId, int count) {
    visitor.send(stToNpcCancel{stToNpcCancel::mallPurchase, sellWare(visitor, itemId, count)});
}

}

void install(Realm& realm) {
    installVip(realm);
    installTreasureHunt(realm);
    realm.on(tellCatalogue);
    realm.on([](Visitor& visitor, const stMallBuyItemEncoder& asked) { answerPurchase(visitor, asked.dwBaseID, asked.nCount); });
    // The argument is the item's id with the currency's digit behind it.
    realm.answers.onRequest("goumai_sys", [](Visitor& visitor, const Fields<','>& arguments) {
        answerPurchase(visitor, u32(arguments.number(0) / 10), 1);
    });
}

}
