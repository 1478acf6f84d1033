/*
 * Lets the player join and leave the queue for the battlefield, and shows the remaining seconds,
 * the points and the ranking. The buttons act on `queue`, whose `changed` signal makes `showQueue`
 * redraw the controls. Codes from the script open the dialog, end the queue and set the points.
 */
#include "ui/instances/battlefield/KuaFuZhanChang.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/hud/gates.h"
#include "game/script/LuaScript.h"

namespace instances {

KuaFuZhanChang::KuaFuZhanChang() : Q8Dialog("kuafuzhanchang") {
    constexpr Point place{440, 72};
    Q8Panel& rules = get<Q8Panel>(40);
    setPosition(place);
    get<Q8Label>(21).setText("");
    forTakingPart.show(items::rewardsOfIds(::text("kuafuzhanchang", 0)));
    listen(queue.changed, [this] { showQueue(); });
    showQueue();

    get<Q8Button>(6).onTap([this] { queue.signUp(); });
    get<Q8Button>(26).onTap([this] { queue.withdraw(); });
    get<Q8Button>(27).onTap([this] { back(); });
    get<Q8Button>(7).onTap([this] { toggleRanking(); });
    get<Q8Button>(42).onTap([&rules] { rules.setVisible(!rules.visible()); });
    get<Q8Button>(24).onTap([] { hud::openOrAlert("malldialog", {.page = "honour"}); });

    onCode(0, [this] { show(); });
    onCode(2, &KuaFuZhanChang::endQueue);
    onCode(3, &KuaFuZhanChang::showMyPoints);
}

bool KuaFuZhanChang::back() {
    const auto giveUp = [this] {
        // Closes only if the withdrawal succeeds; otherwise the player would still be queued with
        // the dialog gone.
        if (queue.withdraw()) Close();
    };
    if (!queue.queued()) Close();
    else
        alertdialogmanager::setAlertDialog(
            question.emplace(),
            {.content = "是否放弃跨服战场匹配并关闭界面", .oneBtnName = "确认", .oneBtnFun = giveUp, .twoBtnName = "取消"});
    return true;
}

void KuaFuZhanChang::endQueue(const Fields<','>& code) {
    // The queue ends either way, but only a number above 0 opens the second dialog, and not if it
    // is already shown.
    const bool matched = code.number(1) > 0;
    queue.end();
    if (matched && !dialogIsShown("KuaFuZhanChangJinggao")) openDialog("KuaFuZhanChangJinggao");
}

void KuaFuZhanChang::showQueue() {
    const bool queued = queue.queued();
    // The question whether to give up the queue has no object once the queue is over, so an open
    // one is dropped.
    if (!queued) question.reset();
    get<Q8Button>(6).setVisible(!queued);
    get<Q8Button>(26).setVisible(queued);
    secondsLeft.setVisible(queued);
    secondsLeft.setText(toText(queue.secondsLeft()) + "秒");
}

void KuaFuZhanChang::showMyPoints(const Fields<','>& code) { get<Q8Label>(21).formatText(code.number64(1)); }

void KuaFuZhanChang::toggleRanking() {
    const bool opens = !rankingPanel.visible();
    // Centres the dialog and the open ranking as one block. On a stage 1200 wide, a dialog of 600
    // with a ranking of 300 starts at 150, and without it at 300.
    const float together = width() + (opens ? rankingPanel.width() : 0);
    rankingPanel.setVisible(opens);
    setPosition(std::floor((stageWidth() - together) / 2), std::floor((stageHeight() - height()) / 2));
    if (opens) WinPointsRanking::ask(*this);
}

KuaFuZhanChangJinggao::KuaFuZhanChangJinggao() : Q8Dialog("kuafuzhanchangjinggao") {
    onBack([this] { Close(); });
    get<Q8Label>(7).show();
    get<Q8Label>(8).hide();
    get<Q8Button>(5).onTap([this] { Close(); });
}

}
