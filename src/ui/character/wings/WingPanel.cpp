#include "ui/character/wings/WingPanel.h"

#include "engine/component/Q8CheckBox.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/sounds.h"
#include "game/hud/gates.h"
#include "game/script/LuaScript.h"
#include "game/script/notice.h"
#include "game/shops/purchases.h"
#include "ui/widgets/travelLink.h"

namespace character {

namespace {

enum class WingText { lacksIngots = 7, cultivate = 9, lacksFeathers = 10, atLastLevel = 30 };
const std::string& wingText(WingText which) { return text("wingMsg", int(which)); }

}

WingPanel::WingPanel(Q8Dialog& frame) : Page(frame, {.name = "wings", .deafUntilShown = true}) {
    for (const int decoration : {407, 421}) get<Q8Panel>(decoration).touchable = false;
    expBar.setValue(0, 100);
    get<Q8Label>(429).setNativeFilter(Q8Filter::nameNativeFilter);
    placeFeatherCell();
    wireSources();

    activate.onTap([this] {
        request("activePlayerWing");
        isJustActivated = true;
    });
    cultivate.setText(wingText(WingText::cultivate));
    cultivate.onTap([this] { cultivateWing(); });
    Q8CheckBox& autoBuy = get<Q8CheckBox>(438);
    autoBuy.setSelected(data.isWingAutoBuy);
    autoBuy.onTap([this, &autoBuy] { data.isWingAutoBuy = autoBuy.selected(); });

    onCode(101, &WingPanel::takeFeather);
    onCode(102, &WingPanel::ignore); // "stop cultivating": nothing repeats here
    onCode(103, &WingPanel::takeExchange);
    redraw.on(store.changed);
    listen(store.bagNews, [this](const items::stItem& item, items::BagNews) { refreshCulti(item); });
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

// The links to where feathers are found. Which of them show depends on the feather.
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
    get<Q8Panel>(865).setVisible(id == plainFeather);
    get<Q8Panel>(861).setVisible(id == fineFeather);
    exchange.setOffered(id != plainFeather);
    refreshItems();
}

void WingPanel::refreshWing() {
    constexpr int invitation = 1501, wingView = 1502, propertiesToCome = 1503;
    const items::stItem* wing = wornWing();
    activate.setVisible(!wing);
    get<Q8Panel>(invitation).setVisible(!wing);
    get<Q8Label>(propertiesToCome).setVisible(!wing);
    get<Q8Panel>(wingView).setVisible(wing != nullptr);
    get<Q8Panel>(411).setVisible(wing != nullptr);
    if (!wing) return;

    if (std::exchange(isJustActivated, false)) {
        request("playerWingPanel");
        playActiveSound();
    }
    levelUp.showLevel(wing->dwLevel);

    const int job = MainPlayer::getme().nJob();
    const WingStanding standing{*wing, job};
    showStars(frame, 819, standing.grade.stars);
    showTier(frame, 416, 415, wing->dwLevel > 0 ? standing.grade.tier : 0);
    preview.setLook(standing.look);
    power.setText(standing.now ? toText(items::getFightPower(*standing.now)) : "");
    properties.show(items::parsePropCfg(text("wingMsg", job)), standing.now, standing.nextLevel);
    get<Q8Label>(429).setText(toText(wing->curExp) + '/' + toText(wing->maxExp));
    expBar.setValue(wing->curExp, wing->maxExp);
    showGrowth(standing);
}

// What the next star and the next tier bring.
void WingPanel::showGrowth(const WingStanding& standing) {
    get<Q8Panel>(431).setVisible(standing.isLastLevel());
    for (const int block : {691, 869}) get<Q8Panel>(block).setVisible(!standing.isLastLevel());

    showTier(frame, 423, 422, standing.showsNextTier() ? standing.grade.tier + 1 : 0);
    nextPreview.setLook(standing.nextLook);
    get<Q8Panel>(654).setVisible(standing.showsNextTier() && standing.nextTier);
    if (standing.nextTier) nextTierPower.setNumber(items::getFightPower(*standing.nextTier));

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
    return wing && WingStanding{*wing, MainPlayer::getme().nJob()}.isLastLevel();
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
                               .purchasePending = data.isWingWaiting(),
                               .perStep = feathersPerStep,
                               .exp = wing ? std::min(wing->curExp, wing->maxExp) : 0,
                               .price = ware ? std::optional{ware->price()} : std::nullopt,
                               .ingots = MainPlayer::getme().m_dwMoney.get()};
    switch (step.action()) {
    case CultivationStep::advance:
        levelUp.requestedAt(wing ? std::optional{wing->dwLevel} : std::nullopt);
        request("advancePlayerWing");
        break;
    case CultivationStep::buy:
        data.setWingWaiting(true);
        shops::buyItemFromMall(feather(), step.countToBuy());
        break;
    case CultivationStep::lacksFeathers:
        notice(std::string{items::getItemName(feather())} + wingText(WingText::lacksFeathers), cultivate);
        for (Q8Animation* hint : sourceHints) hint->start(2);
        break;
    case CultivationStep::lacksIngots: notice(wingText(WingText::lacksIngots)); break;
    case CultivationStep::nothing: break;
    }
}

// Feathers that the page has bought are fed at once, whichever tab shows by then.
void WingPanel::refreshCulti(const items::stItem& arrived) {
    if (arrived.dwBaseID != feather() || arrived.dwCount < 1 || !data.isWingWaiting()) return;
    data.setWingWaiting(false);
    if (!isAtLastLevel()) autoCultivate();
}

}
