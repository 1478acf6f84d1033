#include "ui/character/wings/WingPanel.h"

#include "engine/component/Q8CheckBox.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/gates.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/shops/MallAllDatas.h"
#include "ui/widgets/travelLink.h"

namespace character {

namespace {

enum class WingText { lacksIngots = 7, cultivate = 9, lacksFeathers = 10, atLastLevel = 30 };
const std::string& wingText(WingText which) { return text("wingMsg", int(which)); }

WingControls playerWingControls() {
    return {.activate = 496,
            .withoutWing = {1701, 1703},
            .withWing = {1702, 431, 433, 437, 438, 653, 869},
            .current = {.numeral = 416, .word = 415, .power = 653, .preview = 656},
            .next = {.numeral = 423, .word = 422, .power = 654, .preview = 657},
            .previewBelowCentre = 30,
            .firstStar = 819,
            .bar = 428,
            .experience = 429,
            .rows = 411,
            .rowPattern = 448,
            .row = {.name = 450, .value = 451, .increase = 452, .marker = 453}};
}

}

WingPanel::WingPanel(Q8Dialog& frame)
    : Page(frame, {.name = "wings", .deafUntilShown = true}), view(frame, playerWingControls(), "activePlayerWing") {
    for (const int decoration : {407, 421}) get<Q8Panel>(decoration).touchable = false;
    placeFeatherCell();
    wireSources();

    listen(view.activated, [this] { ask(*this, "playerWingPanel"); });
    cultivate.setText(wingText(WingText::cultivate));
    cultivate.onTap([this] { cultivateWing(); });
    Q8CheckBox& autoBuy = get<Q8CheckBox>(438);
    autoBuy.setSelected(data.isWingAutoBuy);
    autoBuy.onTap([this, &autoBuy] { data.isWingAutoBuy = autoBuy.selected(); });

    onCode(101, &WingPanel::takeFeather);
    onCode(102, [] {}); // stops repeated feeding, which this page doesn't have
    onCode(103, &WingPanel::takeExchange);
    redraw.on(store.changed);
    listen(purchases.arrived, [this](int itemId) { refreshCulti(itemId); });
}

void WingPanel::placeFeatherCell() {
    constexpr float scale = 0.65f, side = itembox::side * scale, countHeight = 22;
    const Q8Panel& anchor = get<Q8Panel>(788);
    featherCell.setScale(scale);
    featherCell.setPosition(anchor.x() - side, anchor.y() + (anchor.height() - side) / 2);

    featherCount.touchable = false;
    featherCount.setFontsize(18);
    featherCount.setTextColor(Colour{0xFFFFFF});
    featherCount.setNativeFilter(Q8Filter::nameNativeFilter);
    featherCount.setHVAlign("right");
    featherCount.setSize(side, countHeight);
    featherCount.setPosition(featherCell.x(), featherCell.y() + side - countHeight);
    get<Q8Panel>(433).addChild(featherCount);
}

// Links to the places where the player gets feathers.
void WingPanel::wireSources() {
    for (const int block : {861, 865}) get<Q8Panel>(block).hide();
    for (Q8Animation* hint : sourceHints) hint->stop();
    for (const int link : {701, 867})
        get<Q8Component>(link).onTap([this, link] {
            if (followTravelLink(LinkBase::character, link)) frame.Close();
        });
    get<Q8Component>(829).onTap([] { hud::openOrAlert("BossJiZhan"); });
}

void WingPanel::takeFeather(const Json& named) {
    const int id = named.number("itemid");
    feathersPerStep = named.number("itemnum");
    data.featherId = id;
    food.answered();
    get<Q8Panel>(865).setVisible(id == plainFeather);
    get<Q8Panel>(861).setVisible(id == fineFeather);
    exchange.setOffered(id != plainFeather);
    refreshItems();
}

void WingPanel::refreshWing() {
    const items::stItem* wing = wornWing();
    if (!wing) return view.showNoWing();

    const int job = MainPlayer::getme().nJob();
    const auto standing = WingStanding::ofPlayer(*wing, job);
    view.show(*wing, standing, items::parsePropCfg(text("wingMsg", job)), job);
    levelUp.showLevel(wing->dwLevel);
    showGrowth(standing);
}

// Shows the fight power that the next level adds.
void WingPanel::showGrowth(const WingStanding& standing) {
    get<Q8Panel>(431).setVisible(standing.isLastLevel());
    for (const int block : {691, 869}) get<Q8Panel>(block).setVisible(!standing.isLastLevel());

    const int more = standing.nextLevel ? items::getFightPower(*standing.nextLevel) - items::getFightPower(*standing.now) : -1;
    Q8Panel& marker = get<Q8Panel>(871);
    gain.setText(more >= 0 ? toText(more) : "");
    marker.setVisible(more >= 0);
    if (more < 0) return;
    constexpr float markerStep = 34;
    Q8Panel& holder = get<Q8Panel>(872);
    holder.setWidth(float(gain.text().size() - 1) * markerStep);
    marker.setPosition(holder.x() + holder.width(), marker.y());
}

void WingPanel::refreshItems() {
    if (featherCell.getStitem().dwBaseID != feather()) featherCell.setItemIdandCount(feather());
    const stItemBase& row = featherCell.getStitem().row();
    get<Q8Label>(435).setText(row.showname, Colour{row.namecolor});
    featherCount.setText(toText(store.getItemCount(feather())));
    exchange.showCosts();
}

bool WingPanel::isAtLastLevel() const {
    const items::stItem* wing = wornWing();
    return wing && WingStanding::ofPlayer(*wing, MainPlayer::getme().nJob()).isLastLevel();
}

void WingPanel::cultivateWing() {
    if (isAtLastLevel()) notice(wingText(WingText::atLastLevel), cultivate);
    else autoCultivate();
}

void WingPanel::autoCultivate() {
    const items::stItem* wing = wornWing();
    const auto ware = shops::MallAllDatas::getme().getItemById(ShopType::materials, feather());
    const CultivationStep step{.feathers = store.getItemCount(feather()),
                               .autoBuy = data.isWingAutoBuy,
                               .purchasePending = purchases.has(feather()),
                               .awaitsResult = Answers::getme().awaitsResult(),
                               .perStep = feathersPerStep,
                               .exp = wing ? std::min(wing->curExp, wing->maxExp) : 0,
                               .price = ware ? std::optional{ware->price()} : std::nullopt,
                               .ingots = MainPlayer::getme().m_dwMoney.get()};
    switch (step.action()) {
    case CultivationStep::advance:
        if (orderAttempt("advancePlayerWing")) levelUp.requestedAt(wing ? std::optional{wing->dwLevel} : std::nullopt);
        break;
    case CultivationStep::buy: purchases.buy(feather(), step.countToBuy()); break;
    case CultivationStep::lacksFeathers:
        notice(std::string{items::getItemName(feather())} + wingText(WingText::lacksFeathers), cultivate);
        for (Q8Animation* hint : sourceHints) hint->start(2);
        break;
    case CultivationStep::lacksIngots: notice(wingText(WingText::lacksIngots)); break;
    case CultivationStep::nothing: break;
    }
}

// Feeds bought feathers to the wing when they arrive, even if another tab is shown by then.
void WingPanel::refreshCulti(int arrivedItem) {
    if (arrivedItem == feather() && !isAtLastLevel()) autoCultivate();
}

}
