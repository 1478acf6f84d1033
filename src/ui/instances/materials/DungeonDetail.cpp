#include "ui/instances/materials/DungeonDetail.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/ItemStore.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace instances {

namespace {
constexpr int usualDungeonScroll = 65;
}

DungeonDetail::DungeonDetail(Q8Dialog& dialog)
    : dialog(dialog), scrollItem(textNumber("materilCopyItem", 1, usualDungeonScroll)) {
    static constexpr int fivefoldDungeon = 1, single = 1, twofold = 2, fivefold = 5;
    // The claim buttons were in the same place, and a hasty second tap there mustn't cost the player another daily visit. But
    // after a multiple claim on the right, a tap on the left isn't hasty: it begins the next sweep.
    fightButton.onTap([this] {
        if (!claimed.unanswered()) order("Into_CLFuben", dungeon);
    });
    sweepButton.onTap([this] {
        if (claimed.unanswered() != single) sweep();
    });
    get<Q8Button>(70).onTap([this] { claim(single); });
    get<Q8Button>(69).onTap([this] { claim(dungeon == fivefoldDungeon ? fivefold : twofold); });
    for (const int link : {49, 59}) get<Q8LabelButton>(link).onTap([this] { buyScroll(); });
    MainPlayer& player = MainPlayer::getme();
    recount.on(items::ItemStore::getme().changed);
    recount.on(player.levelTold);
    for (Watched<u32>* balance : {&player.m_dwMoney, &player.m_dwBindMoney}) recount.on(balance->changed);
    offerClaims(false);
    get<Q8Label>(47).setText(toText(scrollsInBag()) + "/1", scrollsInBag() > 0 ? green : red);
}

int DungeonDetail::scrollsInBag() const { return items::ItemStore::getme().getItemCount(scrollItem); }

void DungeonDetail::setValue() {
    const bool isEnough = scrollsInBag() >= scrollsNeeded;
    get<Q8Label>(47).setText(toText(scrollsInBag()) + "/1", isEnough ? green : red);
    cost.setTextColor(isEnough ? GREEN_COLOR : red);
    if (told.isNull()) return;
    showPrice();
    setUsable(MainPlayer::getme().level() >= told.number("openlv") && told.number("caninto") <= 0);
}

void DungeonDetail::open(int index) {
    dungeon = index;
    told = {};
    offerClaims(false);
    setUsable(false);
}

void DungeonDetail::fill(const Json& detail) {
    if (detail.number("FuBenIndex") != dungeon) return;
    if (detail.has("need")) // without "need", the previous cost stays
        for (const Json& need : detail.list("need")) {
            scrollsNeeded = need.number("num");
            cost.setText("副本卷轴*" + toText(scrollsNeeded));
        }
    get<Q8Label>(33).setText(detail.text("name1"));
    entriesLeft = detail.number("leftcnt");
    get<Q8Label>(38).setText(toText(entriesLeft) + "/2", entriesLeft == 0 ? red : green);
    rewards.show(items::readRewards(detail["jiangli"], "bing"));
    told = detail;
    setValue();
}

void DungeonDetail::showPrice() {
    enum { doubleForIngots = 1, fivefoldForCoupons };
    const int type = told.number("ntype");
    multipleIsPayable = false;
    if (type != doubleForIngots && type != fivefoldForCoupons) return;

    const bool isDouble = type == doubleForIngots;
    const MainPlayer& player = MainPlayer::getme();
    const i64 price = told["linquneed"].number64(isDouble ? "2" : "5");
    multipleIsPayable = (isDouble ? player.m_dwMoney : player.m_dwBindMoney).get() >= price;
    Q8Label& priceLabel = get<Q8Label>(71);
    priceLabel.setFontsize(20);
    priceLabel.setText(toText(price) + (isDouble ? "元宝" : "礼券"), multipleIsPayable ? green : red);
    get<Q8Button>(69).setText(isDouble ? "双倍领取" : "五倍领取");
    showGlow();
}

void DungeonDetail::showGlow() {
    if (multipleIsPayable && get<Q8Button>(69).visible()) affordableGlow.start();
    else affordableGlow.stop();
}

void DungeonDetail::setUsable(bool allowed) {
    constexpr Ink usable{0xE3D7C9}, barred{0x636363};
    for (Q8Button* button : {&sweepButton, &fightButton}) {
        button->setEnabled(allowed);
        button->setTextColor(allowed ? usable : barred);
    }
}

void DungeonDetail::offerClaims(bool offered) {
    sweepButton.setVisible(!offered);
    fightButton.setVisible(!offered);
    cost.setVisible(!offered);
    get<Q8Button>(69).setVisible(offered);
    get<Q8Button>(70).setVisible(offered);
    get<Q8Label>(71).setVisible(offered);
    showGlow();
}

void DungeonDetail::sweep() {
    if (entriesLeft == 0) {
        notice("当日已无进入次数");
    } else if (scrollsInBag() < scrollsNeeded && !Answers::getme().awaitsResult()) {
        notice("对不起您身上的副本卷轴不足");
        buyScroll();
    } else {
        offerClaims(true);
    }
}

void DungeonDetail::claim(int multiple) {
    if (!orderMore("CaiLiaoFuBen_OneKey", dungeon, multiple)) return;
    claimed = multiple;
    offerClaims(false);
}

void DungeonDetail::buyScroll() const { openDialog("BuyItemInfo", {.argument = toText(scrollItem)}); }

}
