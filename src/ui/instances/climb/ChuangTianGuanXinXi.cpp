#include "ui/instances/climb/ChuangTianGuanXinXi.h"

#include "engine/config/BdfManager.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/formats.h"
#include "game/script/orders.h"
#include "game/shops/MallAllDatas.h"

namespace instances {

namespace {

constexpr struct { int item, buyButton, priceLabel; } climbBoosts[] = {{13, 44, 54}, {20079, 45, 56}};

// The text is "FLOOR,DAMAGE,FLOOR,DAMAGE", with the damage per second that each floor requires.
i64 damageNeededOn(i64 floor) {
    const Fields<','> pairs{text("chuangtianguan", 2)};
    for (std::size_t i = 0; i + 1 < pairs.size(); i += 2)
        if (pairs.number(i) == floor) return pairs.number64(i + 1);
    return 0;
}

}

ChuangTianGuanXinXi::ChuangTianGuanXinXi() : Q8Dialog("chuangtianguanxinxi") {
    clearedMark.hide();
    nextFloorBox.hide();
    damage.setShrink(true);
    for (std::size_t i = 0; const auto& boost : climbBoosts) {
        boostCells[i++].setItemIdandCount(boost.item);
        get<Q8Button>(boost.buyButton).onTap([item = boost.item] { orderMore("CTG_GouMai", item); });
    }
    get<Q8Button>(48).onTap([this] { boostList.setVisible(!boostList.visible()); });
    listen(fold.toggled, [this] {
        fold.toEdge();
        boostList.hide();
    });
    listen(shops::MallAllDatas::getme().changed, [this] { setMallItemInfo(); });
    setMallItemInfo();
    listen(MainPlayer::getme().returned, [this] {
        if (!visible()) leaveTrial(); // the visit has ended, but the server hasn't heard him leave
    });

    onCode(10, &ChuangTianGuanXinXi::fill);
    onCode(11, &ChuangTianGuanXinXi::countToNextFloor);
    onCode(12, &ChuangTianGuanXinXi::endVisit);
    onCode(13, &ChuangTianGuanXinXi::huntSoon);
}

void ChuangTianGuanXinXi::onShow() { hud::Hud::getme().iconsOpen = false; }

void ChuangTianGuanXinXi::fill(const Json& floor) {
    get<Q8Label>(7).setText(floor.text("CURCENG"));
    rewards.show(items::readRewards(floor["JiangLi"]));
    floorTime.start(floor.number("DJS"));
    get<Q8Label>(39).setText(FormatCount(damageNeededOn(i64{floor.number("CURCENG")} + 1)));
    damage.setText(FormatCount(floor.number64("MIAOSHANG")));
    const bool isCleared = floor.number("KILLCNT") >= floor.number("MAXCNT");
    clearedMark.setVisible(isCleared);
    // After a lost connection, the count may still run although he is on the next floor already. Without an order he is still here, and
    // the server has told the next floor's data early.
    if (!isCleared && std::exchange(isGoingOn, false)) stopCount();
}

void ChuangTianGuanXinXi::countToNextFloor() {
    constexpr int pauseSeconds = 5;
    const std::string& floor = get<Q8Label>(7).text();
    if (std::exchange(countedFloor, floor) != floor) isGoingOn = false; // the order on the last floor has been carried out
    floorTime.start(0);
    nextFloorBox.show();
    nextFloor.start(pauseSeconds);
}

void ChuangTianGuanXinXi::goToNextFloor() {
    if (!orderAtEnd(ThisMap::getme(), "CTG_JinRuNext")) return;
    isGoingOn = true;
    nextFloorBox.hide();
    hud::Hud::getme().iconsOpen = false;
}

void ChuangTianGuanXinXi::endVisit() {
    hide();
    leaveTrial();
}

void ChuangTianGuanXinXi::leaveTrial() {
    if (orderAtEnd(ThisMap::getme(), "CTG_TuiChu")) stopCount();
}

void ChuangTianGuanXinXi::stopCount() {
    nextFloor.stop();
    nextFloorBox.hide();
}

void ChuangTianGuanXinXi::huntSoon() {
    if (combat::AutoPlay::getme().m_boAutoHoot()) return;
    after(1s, [] {
        if (combat::AutoPlay& modes = combat::AutoPlay::getme(); !modes.m_boAutoHoot()) modes.SetAutoAttack(true);
    });
}

void ChuangTianGuanXinXi::setMallItemInfo() {
    for (const auto& boost : climbBoosts)
        if (const auto ware = shops::MallAllDatas::getme().getItem(boost.item))
            get<Q8Label>(boost.priceLabel).setText(toText(ware->price()));
}

}
