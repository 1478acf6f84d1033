/*
 * Connects the player's taps and the server's codes to the valley's panel. The player chooses a
 * kind, which is kept in `chosenKind`, and a tap on a post then sends the order for that kind and
 * post. Code 10 refreshes the counts and the time; codes 11 and 12 show the result and start the
 * countdown to leaving. The tutorial can refuse the steps of placing guards and starting waves,
 * and it advances only once a step has succeeded.
 */
#include "ui/instances/valley/DravelGu.h"

#include "engine/component/Q8UIManager.h"
#include "game/creatures/GuardPosts.h"
#include "game/hud/gates.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/scene/WorldScene.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace instances {

namespace {

// Buttons and anchors have consecutive ids in the order of the kinds, which start at 1: kind 3 has
// button 39 and anchor 73.
constexpr int guardKinds = 4, firstKindButton = 37, firstKindAnchor = 71;
constexpr std::string_view chatWindow = "chatDialog";

void markGuardPosts(bool on) {
    if (WorldScene* scene = WorldScene::live()) scene->showTowerPlaces(on);
}

}

DravelGu::DravelGu() : Q8Dialog("dravelguxinxi") {
    fold.pointLeft();
    marker.touchable = false;

    for (int kind = 1; kind <= guardKinds; ++kind)
        get<Q8Button>(firstKindButton + kind - 1).onTap([this, kind] { chooseKind(kind); });
    listen(GuardPosts::getme().targeted, [this](CreatureId post) { JiHuoShouWei(post); });
    waves.onTap([this] { startWavesOrFinish(); });
    wireChatButton();

    get<Q8Button>(54).onTap([this] {
        if (!tutorial.runs()) leaveQuestion.show();
    });
    for (Q8Button* leaves : {&get<Q8Button>(104), &collect}) leaves->onTap([this] { leaveValley(); });
    // Entering any map outside the valley hides the panel, however the player got there.
    listen(MapLoader::getme().entered, [this](const MapLoader::Record&) {
        if (!gamemap::getme().isDVG_Map()) hide();
    });

    onCode(10, &DravelGu::showProgress);
    for (const int code : {11, 12}) onCode(code, &DravelGu::endRun);
    for (const int code : {21, 22}) onCode(code, [] {});
}

void DravelGu::keepBarAtBottom() {
    constexpr float aboveBottom = 30;
    Q8Panel& guardBar = get<Q8Panel>(33);
    // The bar's position is relative to the dialog, hence the subtraction of y(). On a stage 600
    // high, with the dialog at 100 and a bar 50 high, it gets 420, so its lower edge is at 570.
    guardBar.setY(stageHeight() - aboveBottom - guardBar.height() - y());
}

// The HUD's chat lines are hidden in the valley, so this button opens the chat window.
void DravelGu::wireChatButton() {
    chat.onTap([this] {
        // The button hides only if the window really opened; otherwise no later hiding or closing
        // of the window would bring it back.
        if (!dialogIsShown(chatWindow) && hud::openOrAlert(chatWindow)) chat.hide();
    });
    const auto comeBack = [this](Q8Dialog& gone) {
        if (gone.DialogName() == chatWindow) chat.show();
    };
    listen(Q8UIManager::getme().dialogHidden, comeBack);
    listen(Q8UIManager::getme().dialogClosed, comeBack);
}

void DravelGu::chooseKind(int kind) {
    constexpr float aboveAnchor = 7;
    if (!tutorial.allowsKind(kind)) return;
    chosenKind = kind;
    markGuardPosts(true);
    const Q8Panel& anchor = get<Q8Panel>(firstKindAnchor + kind - 1);
    marker.setPosition(anchor.x(), anchor.y() - aboveAnchor);
    marker.show();
    tutorial.advance();
}

void DravelGu::JiHuoShouWei(CreatureId post) {
    if (chosenKind == 0) return notice("请选择防御塔");
    if (!tutorial.allowsPost(post)) return;
    // If the order isn't sent, the posts stay marked and the tutorial waits, so the player can tap
    // again. After a success the kind remains chosen for the next post.
    if (!order("DVG_JiHuo", chosenKind, post)) return;
    markGuardPosts(false);
    tutorial.advance();
}

void DravelGu::startWavesOrFinish() {
    if (tutorial.allowsWaves() && order(mayFinishFast ? "DVG_FinishInfo" : "DVG_BEGIN_SG")) tutorial.advance();
}

void DravelGu::showProgress(const Json& run) {
    constexpr int wavesForFastFinish = 10;
    get<Q8Label>(61).setText(run.text("CURCNT_DVG") + '/' + run.text("MAXCNT_DVG"));
    const int wave = run.number("CUR_BOSHU"), lastWave = run.number("MAX_BOSHU");
    // The run needs at least 10 waves and the first must have begun: 3 of 12 gets the offer, 0 of
    // 12 and 3 of 9 don't.
    offerFastFinish(lastWave >= wavesForFastFinish && wave > 0);
    get<Q8Label>(64).setText(formatText("%d/%d", wave, lastWave));
    for (const int won : {66, 111}) get<Q8Label>(won).setText(run.text("GET_JINGYAN"));
    for (const int lost : {68, 112}) get<Q8Label>(lost).setText(run.text("LOSE_JINGYAN"));
    timeLeft.start(run.number("DJS"));
}

void DravelGu::offerFastFinish(bool offered) {
    // Stores the new state and compares it with the old one, so repeated progress messages leave
    // the button alone unless the offer changes.
    if (std::exchange(mayFinishFast, offered) == offered) return;
    waves.setBgImage(offered ? "an1" : "an", "1,11,21");
    if (!wavesCaption.empty()) waves.setText(offered ? "快速完成" : wavesCaption); // otherwise the picture contains the words
}

void DravelGu::endRun() {
    constexpr int secondsToCollect = 5;
    result.show();
    leaving.start(secondsToCollect);
}

// The reward may depend on the request to leave, so it is sent even if the panel closes during the countdown.
void DravelGu::onClose() {
    if (leaving.isDue()) leaveValley();
}

void DravelGu::leaveValley() {
    // A request that isn't sent leaves the panel open. After one that is, the countdown must stop,
    // or it would ask to leave a second time.
    if (!orderAtEnd(ThisRole::getme(), "DVG_TuiChu")) return;
    leaving.stop();
    hide();
}

}
