#include "ui/quests/repeated/randomStarDialog.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "game/creatures/sounds.h"
#include "game/guide/guideManager.h"
#include "game/hud/DailyCounts.h"
#include "game/map/gamemap.h"
#include "game/quests/Quests.h"
#include "game/script/orders.h"
#include "game/settings/UserSettings.h"
#include "game/travel/Travel.h"

namespace quests {

namespace {

constexpr std::array starPanels{15, 14, 17, 18, 16, 19, 20, 21, 22, 23};

std::string circlesLeftText(int left) { return formatText(text("system", 219), left); }
const std::string& nothingToBuyText() { return text("system", 176); }
int circlesLeft() { return hud::DailyCounts::getme()[hud::Daily::loopQuest].left(); }

// The guide explains the refresh button at the first two offers that don't have all stars.
void guideToRefresh() {
    constexpr int refreshGuide = 7, timesShown = 2;
    const i8 shown = settinginfo().exploitLeadTime;
    if (shown < 0 || shown >= timesShown) return;
    guide::guideManager::getme().SetStudyByID(refreshGuide, shown);
    UserSettings& settings = UserSettings::getme();
    settings.change([](auto& record) { ++record.exploitLeadTime; });
    settings.send();
}

}

std::optional<MapRoute::Destination> firstPointIn(std::string_view goal) {
    const std::size_t start = goal.find("findpoint`");
    if (start == goal.npos) return std::nullopt;
    const ScriptCommand link{goal.substr(start)};
    return MapRoute::Destination{leadingInt(link[1]), {leadingInt(link[2]), leadingInt(link[3])}};
}

void randomStarDialog::listenToServer() {
    MsgProc::getme().on([](const stQuestSendQuestInfo& offer) {
        if (offer.info.questtype == RANDOMSTARQUEST_ID) Client::current().get<randomStarDialog>().setTaskInfo(offer.info);
    });
}

void randomStarDialog::askForOffer() {
    if (dialogIsShown("randomStarDialog")) askFor("randomStarDialog", "huanrenwu_dakaimianban");
    else tryOrder("huanrenwu_dakaimianban"); // the answer opens the dialog
    askForLoopCounts();
}

randomStarDialog::randomStarDialog() : SlidingDialog("randomStarTask", Exit::closed) {
    count.growRight();
    count.setText(circlesLeftText(circlesLeft()));
    fullStars.stop();
    fullStars.playOnce(true);
    for (Q8Component* later : std::initializer_list<Q8Component*>{&get<Q8Label>(31), &fullStars, &usedUpNote, &buy, &goOn})
        later->hide();
    refresh.parent()->addChild(refresh); // to the front, so that its neighbours don't cover its glow
    refreshButtons();

    refresh.onTap([this] { asked.order("huanrenwu_shuaxingxingji"); });
    accept.onTap([this] { acceptCircle(); });
    goOn.onTap([this] { continueCircle(); });
    buy.onTap([this] { buyCircle(); });
    get<Q8Button>(52).onTap([this] { asked.order("GongXunQuest_Onekey", 0); });
    secondOneKey.onTap([this] { asked.order("GongXunQuest_Onekey", 1); });
    for (const int close : {43, 55}) get<Q8Button>(close).onTap([this] { hide(); });

    MainPlayer& player = MainPlayer::getme();
    for (Watched<u32>* balance : {&player.m_dwMoney, &player.m_dwGold, &player.m_dwBindGold})
        listen(balance->changed, [this](u32) {
            if (buyPrice) inviteToBuy(); // its colour tells whether he can pay
        });
    onCode(4, &randomStarDialog::playRefreshSound);
    onCode(5, &randomStarDialog::showBuyState);
    listen(hud::DailyCounts::getme().told, [this](hud::Daily activity) {
        if (activity == hud::Daily::loopQuest && visible()) setResidue();
    });
    listen(MainPlayer::getme().buffsChanged, [this] { refreshButtons(); }); // the one-key privilege is a buff
}

void randomStarDialog::onWish(const Wish& wish) {
    if (wish.page != "continue") return;
    showContinue();
    if (const auto& quest = Quests::getme().cur_HuanTaskInfo.rtaskinfo) setTaskInfo(*quest);
}

void randomStarDialog::onSlideIn() {
    playOpenDialogSound(*this);
    anchor.dropAt(Quests::getme().cur_HuanTaskInfo.npcId);
}

void randomStarDialog::setTaskInfo(const stQuestInfo& quest) {
    asked.answered();
    texts.show(quest);
    setStar(quest.star);
}

void randomStarDialog::setStar(int lit) {
    for (int star = 0; star < std::ssize(starPanels); ++star)
        get<Q8Panel>(starPanels[std::size_t(star)]).setBgImage(star < lit ? "char_star1" : "char_star2", "1");

    const bool full = lit >= std::ssize(starPanels);
    refresh.setEnabled(!full);
    refreshGlow.set(!full);
    acceptGlow.set(full);
    if (full) fullStars.start();
    else guideToRefresh();
}

void randomStarDialog::setResidue() {
    const hud::DailyCounts& daily = hud::DailyCounts::getme();
    const bool hasCircles = circlesLeft() > 0, hasBuys = daily.totalcnt > daily.buycnt;
    const bool offersBuys = countArea.visible() && buy.visible(); // true after `showBuyState`, whose texts must stay
    if (offersBuys && !hasCircles && hasBuys) return;
    oneKeyPrice = Price::firstOf(daily.oneKeyPrices[0], daily.oneKeyPrices[1]);
    counts.answered();

    countArea.setVisible(hasCircles);
    count.setText(circlesLeftText(circlesLeft()));
    accept.setVisible(hasCircles);
    usedUpNote.setVisible(!hasCircles);
    if (!hasBuys) {
        buyPrice.reset();
        usedUpNote.setText(nothingToBuyText());
    }
    if (hasCircles && buy.visible()) // he may be about to buy another
        for (const int button : {27, 52, 54}) dropTapsUntilRest(get<Q8Button>(button));
    buy.setVisible(!hasCircles && hasBuys);
    buy.setEnabled(hasBuys);
    refresh.setVisible(hasCircles || hasBuys);
    refreshNote.setVisible(hasCircles || hasBuys);
    refreshButtons();
}

void randomStarDialog::showBuyState(const Json& data) {
    asked.answered();
    const int buysLeft = data.number("buycnt");
    oneKeyPrice.reset();
    countArea.show();
    count.show();
    count.setText("今日剩余购买次数：" + std::to_string(buysLeft));
    accept.hide();
    usedUpNote.show();
    buy.show();
    if (buysLeft > 0) {
        buyPrice = Price::namedIn(data);
        inviteToBuy();
        buy.setEnabled(true);
    }
    refreshButtons();

    show();
}

void randomStarDialog::inviteToBuy() {
    usedUpNote.setText(invitationToBuy + (buyPrice ? " " + buyPrice->ink()(buyPrice->text()) : ""));
}

void randomStarDialog::showContinue() {
    goOn.show();
    refreshButtons();
}

// While the dialog offers to continue a circle, it doesn't offer to accept or buy one.
void randomStarDialog::refreshButtons() {
    if (goOn.visible()) {
        countArea.show();
        usedUpNote.hide();
        buy.hide();
        accept.hide();
    }
    Q8Button& main = goOn.visible() ? goOn : accept;
    oneKey.refresh(main, main.visible(), oneKeyPrice);
    secondOneKey.setVisible(oneKey.isShown());
}

void randomStarDialog::playRefreshSound() { playSound("sound_sys_refstart"); }

void randomStarDialog::acceptCircle() { order("huanrenwu_jieshourenwu"); }

void randomStarDialog::buyCircle() {
    asked.order("huanrenwu_goumai", answerTo("3"));
    askForOffer();
}

void randomStarDialog::continueCircle() {
    const std::optional<stQuestInfo>& quest = Quests::getme().cur_HuanTaskInfo.rtaskinfo;
    const auto goal = quest ? firstPointIn(quest->targetdis) : std::nullopt;
    if (!goal) return;
    if (goal->map != gamemap::getme().m_nMapID) {
        const std::string way = formatText("findpoint`%d`%d`%d", goal->map, goal->cell.x, goal->cell.y);
        if (!travel::Travel::getme().excuteScript(way)) return;
        combat::AutoPlay::getme().setGiver(combat::AutoPlay::Giver::loopQuest);
        MapRoute::getme().ClearMapRoadPoint();
    }
    Close();
}

}
