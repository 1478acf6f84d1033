#include "ui/instances/materials/FBInfoDialog.h"

#include "engine/component/Ink.h"
#include "engine/config/TimerFormat.h"
#include "game/creatures/MainPlayer.h"
#include "game/instances/SecretRealm.h"
#include "game/items/purse.h"
#include "game/map/MapLoader.h"
#include "game/script/dataInCode.h"
#include "game/script/orders.h"

namespace instances {

namespace {

constexpr std::string_view runningPage = "running";

// The button shows the server's price, but its colour depends on this price.
int usualDoublePrice() {
    constexpr int privilegeBuffs = 803, fullPrice = 120, privilegedPrice = 84;
    const MainPlayer& player = MainPlayer::getme();
    return player.m_BuffMap.contains(privilegeBuffs + player.nJob()) ? privilegedPrice : fullPrice;
}

}

FBInfoDialog::FBInfoDialog() : Q8Dialog("fbInfo") {
    constexpr float rewardPitch = 100;
    for (Q8Panel* panel : {&runView, &claimView, &overView, &endMark, &multiples}) panel->hide();
    setHighlighted(false);
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        rewards[i].setX(rewardPitch * float(i));
        rewards[i].hide();
    }

    listen(fold.toggled, [this] { multiples.hide(); });
    get<Q8Button>(23).onTap([this] { leave(); });
    get<Q8Button>(21).onTap([this] { claim(1); });
    moreButton.onTap([this] { claimMore(); });
    for (const auto& [id, multiple] : {std::pair{34, 2}, {35, 3}, {36, 4}, {37, 5}})
        get<Q8Button>(id).onTap([this, times = multiple] { claim(times); });
    listen(MapLoader::getme().entered, [this](const auto&) { setView(running); });
    listen(MainPlayer::getme().m_dwMoney.changed, [this](u32) {
        if (claimView.visible() && kind != multiplies) offerClaim(); // the price's colour tells whether he can pay
    });

    for (const int code : {1, 2, 3, 4, 5}) onCode(code, &FBInfoDialog::finish);
    onCode(10, &FBInfoDialog::showRun);
    onCode(11, &FBInfoDialog::offerClaim);
}

bool FBInfoDialog::showsPage(std::string_view name) const { return name == runningPage && runView.visible(); }

// The HUD opens the page "running" again after a revival. If the run has been won by then, the claim must stay.
void FBInfoDialog::onWish(const Wish& wish) {
    if (wish.page == runningPage && !endMark.visible()) setView(running);
}

void FBInfoDialog::onShow() { hud::Hud::getme().iconsOpen = false; }

void FBInfoDialog::setView(View view) {
    runView.setVisible(view == running);
    claimView.setVisible(view == claiming);
    overView.setVisible(view == over);
    endMark.setVisible(view != running);
    multiples.hide();
    leaveRun.setWon(view != running);
    if (view != running) countdown.stop();
}

// The data are in the same field as the code: "10,{…}".
void FBInfoDialog::showRun(const ScriptMsg& message) {
    const Json run = dataInCode(message);
    kills.setText(formatText("(%d/%d)", run.number("KILLCNT"), run.number("MAXCNT")));
    showInPlace();
    setView(running);
    showRewards(run.has("JiangLi") ? run["JiangLi"] : Json{});
    countdown.start(run.number("DJS", 0), [this](int seconds) { writeTime(seconds); });
    writeTime(countdown.left());

    dungeon = run.text("TYPE", "");
    kind = run.number("ntype", 0);
    doublePrice = run.has("linquneed") ? run["linquneed"].number64("2", 0) : 0;
}

void FBInfoDialog::showRewards(const Json& entries) {
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        const std::string key = std::to_string(i + 1);
        rewards[i].setVisible(entries.has(key));
        if (entries.has(key)) rewards[i].setReward(items::readReward(entries[key]));
    }
}

void FBInfoDialog::writeTime(int seconds) { timeLeft.setText(secondtofulltime(seconds)); }

void FBInfoDialog::offerClaim() {
    setView(claiming);
    if (kind == multiplies) {
        setHighlighted(true);
        moreButton.setText("多倍领取");
        return;
    }
    const bool canPay = items::isMoneySatisfy(usualDoublePrice());
    const Ink& ink = canPay ? green : red;
    setHighlighted(canPay);
    moreButton.setText("双倍领取<br><font size='17'>" + ink(toText(doublePrice) + "元宝") + "</font>");
}

void FBInfoDialog::setHighlighted(bool on) {
    if (on) highlight.start();
    else highlight.stop();
    highlight.setVisible(on);
}

void FBInfoDialog::claim(int multiple) { reward.order("CLFuben_LingJiang", multiple); }

void FBInfoDialog::claimMore() {
    if (kind == doubles) claim(2);
    if (kind == multiplies) multiples.show();
}

void FBInfoDialog::leave() {
    const bool isMaterialDungeon = kind == doubles || kind == multiplies;
    const std::string realm = SecretRealm::getme().level(mapIds::eliteRealms);
    if (isMaterialDungeon && !order("CaiLiaoFuBenLikai")) return;
    if (!isMaterialDungeon && dungeon == "JYMJ" && !order("FB_JingYingMiJing_TuiChu", realm)) return;

    hud::Hud::getme().leaveInstance();
    Close();
}

}
