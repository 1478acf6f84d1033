/*
 * Steps through the heroes and shows whether the displayed one is locked, ready to be activated or
 * active. A choice goes through display, which stores the job in heroes.displayedJob, updates the
 * arrows, draws and asks for the hero's abilities. Signals from `heroes` and a change of the
 * current hero draw again without changing the choice. The embark button and the activation button
 * send orders, and the state on screen changes when the signals come in.
 */
#include "ui/hero/sheet/HeroSwitch.h"

#include "engine/config/BdfManager.h"
#include "engine/network/TcpSock.h"
#include "game/guide/guideManager.h"
#include "game/hints/IconTip.h"
#include "game/hud/heroRecords.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace hero {

namespace {

constexpr const char* embarkNotices[jobCount] = {"出战英雄切换为怒焰战士", "出战英雄切换为雷霆法师", "出战英雄切换为天尊道士"};

// `level` is the player's level that opens the second or third hero. The texts are in the section "heroopen".
struct Lock {
    int level, tooEarlyText, conditionText;
};
// Indexed by opening order minus two: order 2 uses the first entry and order 3 the second. For
// other orders lockOf returns null, which means that no lock text applies.
constexpr Lock locks[] = {{HERO_OPEN_SECOND, 1, 3}, {HERO_OPEN_THIRD, 2, 4}};
const Lock* lockOf(int order) { return order == 2 || order == 3 ? &locks[order - 2] : nullptr; }

int runningGuide() {
    const guide::guideManager& guide = guide::guideManager::getme();
    return guide.isGuiding() ? guide.CurGuideId : 0;
}

}

HeroSwitch::HeroSwitch(Q8Dialog& frame) : Page(frame) {
    get<Q8Panel>(44).addChild(activate); // in front of the cells
    previous.onTap([this] { step(back); });
    next.onTap([this] { step(forth); });
    embark.onTap([this] { HeroChuZhan(); });
    // The leading :: picks the global function that sends an order; inside the class, the plain
    // name means the member order(), whose result is the argument here.
    activate.onTap([this] { ::order("HeroJiHuo2and3", order()); });
    onCode(1, &HeroSwitch::onStanding);

    listen(heroes.statesTold, [this] {
        draw();
        endGuideIfArrived();
    });
    listen(heroes.activationTicked, [this] { showLock(); });
    listen(heroes.waitsChanged, [this] { draw(); });
    listen(player.currentHeroJob.changed, [this](int) { draw(); });
}

void HeroSwitch::showCurrentHero() {
    const int current = player.currentHeroJob;
    // Searching forth from 0 finds the first listed hero when there is no current one.
    display(isHeroJob(current) ? current : neighbour(0, forth));
    requestBaseInfo(current);
    ask(*this, "CurHeroHpAndMp");
}

void HeroSwitch::showHeroActive(int job) {
    display(job);
    requestBaseInfo(job);
}

// Below the level that opens the first hero, the hero who comes first in the player's order is
// left out. If that is job 2, a step forth from 1 passes over 2 and returns 3.
int HeroSwitch::neighbour(int job, Way way) const {
    const int unlisted = player.level() < HERO_OPEN_FIRST ? heroOrder(player.nJob()).front() : 0;
    for (int other = job + way; isHeroJob(other); other += way)
        if (other != unlisted) return other;
    return 0;
}

void HeroSwitch::step(Way way) {
    hints::IconTip::getme().heroWaits = false;
    // A result of 0 means there is no hero that way, so the display stays as it is.
    if (const int job = neighbour(heroes.displayedJob, way)) showHeroActive(job);

    // Ends a guide that points at an arrow which is now disabled.
    const int guide = runningGuide();
    const bool pointsBack = guide == previousInWindow || guide == previousFromOutside;
    const bool pointsForth = guide == nextInWindow || guide == nextFromOutside;
    if ((pointsBack && !previous.enabled()) || (pointsForth && !next.enabled())) guide::guideManager::getme().closeForceGuide();
}

void HeroSwitch::display(int job) {
    // Has to come first: draw, through isOut and order, reads the displayed job from here.
    heroes.displayedJob = job;
    previous.setEnabled(neighbour(job, back) != 0);
    next.setEnabled(neighbour(job, forth) != 0);
    previous.setBgImage(previous.enabled() ? "btnLeft" : "btnLeftgray", "1");
    next.setBgImage(next.enabled() ? "btnRight" : "btnRightgray", "1");
    draw();
    ask(*this, HeroAbilityRequest{i8(indexOfJob(job))});
}

void HeroSwitch::HeroChuZhan() {
    // Tapping the button for the hero who is already out does nothing, not even a notice.
    if (isOut()) return;
    if (!heroes.maySwitch()) return notice("不可出战");
    const int index = indexOfJob(heroes.displayedJob);
    // The notice names the hero by the same index that was sent, and appears only if the order was
    // accepted for sending.
    if (::order("ChangeHero", index)) notice(embarkNotices[index]);
}

// Closes an arrow guide once the displayed hero is one whose activation countdown is showing. The
// range test relies on the ids of the four arrow guides lying together, from previousInWindow to
// nextFromOutside.
void HeroSwitch::endGuideIfArrived() const {
    const int guide = runningGuide();
    const bool showsCountdown = hasLevelForIt() && heroes.activationLeft(heroes.displayedJob);
    if (showsCountdown && guide >= previousInWindow && guide <= nextFromOutside) guide::guideManager::getme().closeForceGuide();
}

void HeroSwitch::draw() {
    embark.setBgImage(isOut() ? "embarkBtn1" : "embarkBtn", "1");
    if (!isOut()) outGlow.stop();
    else if (!outGlow.running()) outGlow.start();

    const std::optional<Heroes::State> state = heroes.stateOf(heroes.displayedJob);
    // An unknown state equals none of the states, so the activation button is hidden then. The
    // labels and the embark button keep their last look because of the return below.
    activate.setVisible(state == Heroes::State::ready);
    if (!state) return;
    for (Q8Label* label : {&condition, &wait}) label->setVisible(state == Heroes::State::locked);
    embark.setVisible(state == Heroes::State::active);
    showLock();
    showEmbarkState();
}

bool HeroSwitch::hasLevelForIt() const {
    const Lock* lock = lockOf(order());
    return lock && player.level() >= lock->level;
}

// A level that is too low takes precedence over the countdown. With the level reached, the time
// left is shown, and without a countdown the line is empty.
void HeroSwitch::showLock() {
    constexpr int clockStyle = 5;
    const Lock* lock = lockOf(order());
    const std::optional<int> left = heroes.activationLeft(heroes.displayedJob);
    condition.setText(lock ? text("heroopen", lock->conditionText) : "");
    if (lock && !hasLevelForIt()) wait.setText(text("heroopen", lock->tooEarlyText));
    else if (lock && left) wait.setText("剩余激活倒计时：" + TimerFormat::FormatTimer(*left, clockStyle));
    else wait.setText("");
}

// The revival time is the current hero's, but it is shown for every hero.
void HeroSwitch::showEmbarkState() {
    constexpr Ink fighting{0x33FF00};
    const bool isActive = heroes.stateOf(heroes.displayedJob) == Heroes::State::active;
    // Revival outranks the wait for switching, so a cooldown shows only when no revival is
    // pending, for an active hero who isn't out.
    if (heroes.revivalLeft() > 0) {
        ticker.setSuffix("后复活");
        ticker.start(heroes.revivalLeft());
    } else if (isActive && !isOut()) {
        ticker.setSuffix("后可切换");
        ticker.start(heroes.cooldownLeft());
    } else {
        // The ticker writes to the same label, so it has to stop before the fixed text is set.
        // This branch also serves heroes who aren't active, for whom the label is hidden.
        ticker.stop();
        embarkState.setText(fighting("出战中"));
        embarkState.setVisible(isActive);
    }
}

}
