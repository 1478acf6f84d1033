/*
 * Runs the three dialogs that accompany a battle, each driven by the codes of the server's
 * scripts. The revival dialog sets the shared `waitingToRevive` while it is shown, and the battle
 * panel listens to that flag to cover itself. The result dialog leads the tap, the back key, its
 * countdown and an early closing all into `claim`.
 */
#include "ui/instances/battlefield/battleDialogs.h"

#include "engine/config/TimerFormat.h"
#include "game/instances/Battlefield.h"
#include "game/script/orders.h"

namespace instances {

KuaFuZhanChangXinxi::KuaFuZhanChangXinxi()
    : Q8Dialog("kuafuzhanchangxinxi"), shade(width(), height(), Colour{0x000000}),
      leave(
          get<Q8Button>(16), [] { order("Cross_Leave", 0); },
          LeaveButton::Question{"离开战场后将不会获得奖励，并且60秒内无法再次进入，是否离开？", "狠心离开", "取消离开"}) {
    constexpr float dimming = 0.3f;
    shade.setAlpha(dimming);
    cover.addChild(shade);
    addChild(cover);
    get<Q8Label>(8).setText("");

    Watched<bool>& waiting = Battlefield::getme().waitingToRevive;
    listen(waiting.changed, [this, &waiting](bool) { setmbshow(waiting); });
    // The signal reports only changes, so a wait that began before this panel existed has to be
    // applied here.
    setmbshow(waiting);
    onCode(0, [this] { showInPlace(); });
    onCode(1, &KuaFuZhanChangXinxi::fill);
}

void KuaFuZhanChangXinxi::fill(const Json& battle) {
    constexpr int clockFace = 5;
    get<Q8Label>(42).setText(battle.text("redscore"));
    get<Q8Label>(43).setText(battle.text("blackscore"));
    get<Q8Label>(38).setText(battle.text("killnum"));
    get<Q8Label>(8).formatText(battle.text("buff"));

    Q8Label& timeLeft = get<Q8Label>(14);
    const int seconds = battle.number("lefttime");
    timeLeft.setText(TimerFormat::FormatTimer(seconds, clockFace));
    // A count of at least 1 is started even when no time is left. The callback swaps the time for
    // the closing text once it gets 0.
    clock.start(std::max(seconds, 1),
                [&timeLeft](int left) { timeLeft.setText(left > 0 ? TimerFormat::FormatTimer(left, clockFace) : "已结束"); });
}

KuaFuZhanChangFuhuo::KuaFuZhanChangFuhuo() : Q8Dialog("kuafuzhanchangfuhuo") {
    onCode(1, &KuaFuZhanChangFuhuo::beginWait);
    onCode(2, [this] { Close(); });
}

// `onClose` also calls `onHide`, so the flag falls however the dialog goes away; otherwise the
// battle panel would stay covered.
void KuaFuZhanChangFuhuo::onShow() { Battlefield::getme().waitingToRevive = true; }
void KuaFuZhanChangFuhuo::onHide() { Battlefield::getme().waitingToRevive = false; }

void KuaFuZhanChangFuhuo::beginWait(const Fields<'+'>& code) {
    // In "1+4" field 0 is the code and field 1 the seconds. A further code 1 restarts the count.
    wait.start(code.number(1));
    show();
}

KuaFuZhanChangJieshu::KuaFuZhanChangJieshu() : Q8Dialog("kuafuzhanchangjieshu") {
    get<Q8Button>(8).onTap([this] { claim(); });
    onBack([this] { claim(); });
    onCode(1, &KuaFuZhanChangJieshu::fill);
}

void KuaFuZhanChangJieshu::fill(const Json& result) {
    constexpr int experienceItem = 20001, battlePointItem = 20084, secondsToClaim = 30;
    constexpr const char* outcomes[] = {"kfwenzi4", "kfwenzi5", "kfwenzi6"};
    experience.setItemIdandCount(experienceItem, result.number64("addexp"));
    battlePoints.setItemIdandCount(battlePointItem, result.number64("point"));
    items::Rewards won;
    // The list may hold null or empty entries, which carry no reward and are skipped.
    for (const Json& entry : result.list("itemtab"))
        if (entry.has("index")) won.push_back(items::readReward(entry, "binding"));
    rewards.show(won);
    showFullRewardsLeft(result.number("rewardcnt"));
    // Statuses 1 to 3 pick an image. Another value, such as 4, leaves the image as it is.
    if (const int status = result.number("status"); status >= 1 && status <= std::ssize(outcomes))
        get<Q8Panel>(10).setBgImage(outcomes[status - 1], "1");
    claimsItself.start(secondsToClaim);
    show();
}

void KuaFuZhanChangJieshu::showFullRewardsLeft(int had) {
    constexpr i64 fullRewards = 3;
    // After 2 earlier rewards 3 - 2 = 1 full one is left; from 3 on the label says that rewards
    // are reduced.
    get<Q8Panel>(13).setVisible(had < fullRewards);
    if (had < fullRewards) get<Q8Label>(5).formatText(fullRewards - had);
    else get<Q8Label>(5).setText("奖励衰减");
}

void KuaFuZhanChangJieshu::claim() {
    // If the order isn't accepted, the dialog and its count stay, so the player can try again.
    if (!orderAtEnd(ThisRole::getme(), "GetCrossReward")) return;
    // The count must stop before `Close`, or `onClose` would find it due and claim a second time.
    claimsItself.stop();
    Close();
}

// A forced guide may close the dialog during the countdown. The player gets his rewards all the same.
void KuaFuZhanChangJieshu::onClose() {
    if (claimsItself.isDue()) claim();
}

}
