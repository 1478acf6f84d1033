/*
 * Shows the goods of one shop at a time and buys the chosen one through a window that stays hidden
 * until something is chosen. Turning to a shop's tab, showing the dialog and a change of the
 * catalogue all lead to followCatalogue(), which refills the grid from MallAllDatas and then looks
 * for the offered item among the new goods. `offered` is filled when the buy window is shown and
 * emptied when it is hidden, so the two must change together. Ordinary goods are ordered by item
 * id, time-limited ones by their position in the server's list.
 */
#include "ui/shops/mall/malldialog.h"

#include "game/guide/Target.h"
#include "game/guide/guideManager.h"
#include "game/guide/mallGuide.h"
#include "game/hud/gates.h"
#include "game/script/orders.h"
#include "game/shops/PendingPurchases.h"
#include "game/shops/purchases.h"
#include "ui/widgets/balances.h"

namespace shops {

namespace {

constexpr int timeLimitedTab = 89;
constexpr std::string_view timeLimitedHint = "xg";

struct MallTab {
    int button;
    std::string_view page;
    std::optional<ShopType> shop; // empty: the tab has no goods
};
constexpr MallTab mallTabs[] = {
    {55, "materials", ShopType::materials},
    {56, "skillbooks", ShopType::skillBooks},
    {57, "supplies", ShopType::supplies},
    {58, "sundries", ShopType::sundries},
    {timeLimitedTab, "limited", ShopType::timeLimited},
    {99, "honour", {}},
};

const MallTab* mallTabNamed(std::string_view page) {
    const MallTab* found = std::ranges::find(mallTabs, page, &MallTab::page);
    return found == std::end(mallTabs) ? nullptr : found;
}

bool isMallGuideRunning() {
    const stGuideStep* step = guide::guideManager::getme().step();
    return step && step->id == guide::mallGuide;
}

}

DialogRules malldialog::rules() { return {.createdBy = noCode, .shortcuts = {{}}}; }

malldialog::malldialog() : Q8Dialog("shopdialog"), badges(*this, "shop", {{timeLimitedTab, timeLimitedHint}}) {
    onBack([this] { Close(); });
    // The handler may hold a reference to `each`, because it refers to an element of a static
    // table. The tab without goods gets no handler here, so `shop` and the grid keep what the last
    // shop left.
    for (const MallTab& each : mallTabs)
        if (each.shop) tab.onSelect(get<Q8TabButton>(each.button).tabidx, [this, &each] { turnTo(*each.shop); });
    get<Q8Button>(45).onTap([] { hud::openOrAlert("ChargeDialog"); });
    get<Q8Button>(51).onTap([this] { Close(); });
    get<Q8Panel>(87).touchable = false;
    get<Q8Label>(72).setHVAlign("center");
    nameTargets(guide::named::ware, [this](std::string_view item) { return grid.cellOf(leadingInt(item)); });

    // This also serves the tab without goods, which never reaches turnTo(); an offer from the
    // previous page would otherwise stay open.
    listen(tab.tabselected, [this](int) { closeBuyPanel(); });
    listen(grid.chosen, [this](const stMallItem& ware) { choose(ware); });
    listen(buyPanel.bought, [this](int count) { buy(count); });
    listen(buyPanel.finished, [this] { closeBuyPanel(); });
    closeBuyPanel();

    followBalances(*this, {{90, &MainPlayer::m_dwMoney}, {92, &MainPlayer::m_dwBindMoney}, {100, &MainPlayer::m_dwHonorvalue}});
    listen(MallAllDatas::getme().changed, [this] { followCatalogue(); });
    listen(MallAllDatas::getme().timeLimitedDropped, [this] {
        // A hidden mall needn't ask, because onShow() does so anyway.
        if (visible()) ask(*this, "TimeLimitMallPanel");
    });
    onCode(1, &malldialog::takeTimeLimited);
    onCode(2, &malldialog::takePurchaseCounts);
}

void malldialog::onWish(const Wish& wish) {
    const MallTab* wanted = mallTabNamed(wish.page);
    if (!wanted) return Q8Dialog::onWish(wish);
    tab.press(get<Q8TabButton>(wanted->button));
}

bool malldialog::showsPage(std::string_view name) const {
    const MallTab* asked = mallTabNamed(name);
    const auto* button = asked ? find<Q8TabButton>(asked->button) : nullptr;
    return visible() && button && button->selected();
}

void malldialog::onShow() {
    ask(*this, "TimeLimitMallPanel");
    followCatalogue();
}

void malldialog::landOnHint() {
    if (!badges.firstHinted()) return;
    tab.press(get<Q8TabButton>(timeLimitedTab));
    hints::IconTip::seen("shop", timeLimitedHint);
}

void malldialog::onHide() {
    if (isMallGuideRunning()) guide::guideToTheMallUnlessBought();
}

// The grid is cleared first because followCatalogue() may return early while the time-limited list
// is awaited. The previous shop's goods would then remain under the new tab.
void malldialog::turnTo(ShopType wanted) {
    shop = wanted;
    grid.clear();
    followCatalogue();
}

void malldialog::followCatalogue() {
    const MallAllDatas& mall = MallAllDatas::getme();
    // While the list is awaited, the cells and the offer stay as they are, so a purchase that the
    // player is preparing outlasts the gap.
    if (shop == ShopType::timeLimited && mall.awaitsTimeLimited()) return;
    const std::vector<stMallItem> goods = mall.getitemsBytype(shop);
    grid.list(goods);
    if (!offered) return;
    // Price and position are left out, so an item that moved or changed its price is still found.
    // The panel then takes the new price and keeps the count.
    const auto identity = [](const stMallItem& ware) { return std::tuple{ware.itemId(), ware.costType(), ware.count()}; };
    const auto same = std::ranges::find(goods, identity(*offered), identity);
    if (same == goods.end()) closeBuyPanel();
    else setBuyItem(*same, buyPanel.count());
}

// Buying

void malldialog::choose(const stMallItem& ware) {
    if (isMallGuideRunning()) guide::guideManager::getme().ontouchguild2();
    setBuyItem(ware, 1);
}

void malldialog::setBuyItem(const stMallItem& ware, int count) {
    // A copy is needed, since followCatalogue() passes an element of its local list.
    offered = ware;
    BuyPanel::Offer offer{ware.itemId(), ware.count(), ware.price(), ware.costType()};
    // Negative inputs count as 0, but the difference may be negative: a limit of 5 with 7 bought
    // gives -2.
    if (ware.type() == ShopType::timeLimited) offer.purchasesLeft = std::max(ware.limitNum(), 0) - std::max(ware.purchaseNum, 0);
    buyPanel.offer(offer, count);
    buyWindow.show();
}

// The server checks the player's balance.
void malldialog::buy(int count) const {
    if (!offered) return;
    if (offered->type() != ShopType::timeLimited) buyItemFromMall(offered->itemId(), count, offered->type(), offered->costType());
    else if (orderMore("BuyTimeLimitMallItem", offered->limitIndex, count)) PendingPurchases::getme().wentOut();
}

void malldialog::closeBuyPanel() {
    offered.reset();
    buyWindow.hide();
}

// The time-limited shop

void malldialog::takeTimeLimited(const Json& data) {
    const Json bought = data.has("statusatab") ? data["statusatab"] : Json{};
    std::vector<stMallItem> goods;
    int index = 0;
    for (const Json& entry : data["itemtab"].sequence()) {
        // The index also counts entries that are skipped below as duplicates, because orders and
        // purchase counts use positions in the server's table. The ids 619, 619, 620 give two
        // goods, with the indices 1 and 3.
        ++index;
        const stMallItemBase record{.dwItemid = u32(entry.number("itemid")),
                                    .dwPrices = u32(entry.number64("price")),
                                    .dwSRPCNum = u32(entry.number("limitcnt")),
                                    .btType = ShopType::timeLimited,
                                    .btCostType = CostType::ingots,
                                    .nMinBuyCount = entry.number("num"),
                                    .boShow = true};
        if (std::ranges::count(goods, record.dwItemid, &stMallItem::dwItemid) == 0)
            goods.push_back({record, index, bought.number(toText(index), 0)});
    }
    MallAllDatas::getme().setTimeLimited(std::move(goods));
}

// The counts are matched by their order, starting at 1, and must follow the same numbering as
// takeTimeLimited().
void malldialog::takePurchaseCounts(const Json& counts) {
    int index = 0;
    for (const Json& count : counts.sequence()) MallAllDatas::getme().updateLimitNum(++index, count.number());
}

}
