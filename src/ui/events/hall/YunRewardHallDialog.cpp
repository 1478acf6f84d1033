/*
 * Builds the reward hall's tabs from two number lists in the text table and offers those the
 * server names. A tab carries the page refresh or the request that choosing it sets off, if it
 * needs one. After each message the dialog also checks whether the recovery guide is current and,
 * if so, moves to its tab.
 */
#include "ui/events/hall/YunRewardHallDialog.h"

#include "game/events/hall/RecoveryGuide.h"
#include "game/guide/guideManager.h"

namespace events {

namespace {

// The server's numbers of the tabs.
enum HallTab { loginTab = 1, signInTab, onlineTab, giftCodeTab = 6, followTab, reviewTab, holidayTab, recoveryTab, shareTab };

}

YunRewardHallDialog::YunRewardHallDialog() : Q8Dialog("rewardHall") {
    const std::vector<int> buttons = textNumbers("rewardHallMsg", 1), kinds = textNumbers("rewardHallMsg", 2);
    // The lists pair a button with a kind by position; surplus entries of the longer one are
    // ignored.
    for (std::size_t i = 0; i < std::min(buttons.size(), kinds.size()); ++i)
        tabs.add(get<Q8TabButton>(buttons[i]), tabOfKind(kinds[i]));
    tabs.offer({});
    onCode(11, &YunRewardHallDialog::offerTabs);

    RecoveryGuide::getme().noteOpenHall();
    listen(hints::IconTip::getme().changed("fuli"), [] { RecoveryGuide::getme().noteOpenHall(); });
}

ServerTabs::Tab YunRewardHallDialog::tabOfKind(int kind) {
    switch (kind) {
    case loginTab: return {.number = kind, .hint = "qrdl", .before = [this] { loginDays.refresh(); }};
    case signInTab: return {.number = kind, .hint = "mrqd", .before = [this] { signIn.refresh(); }};
    case onlineTab: return {.number = kind, .hint = "zxjl", .before = [this] { online.refresh(); }};
    case followTab: return {.number = kind, .hint = "chirragz", .requests = {{"GuanZhuOpen()"}}, .acknowledges = true};
    case reviewTab: return {.number = kind, .hint = "hpyl", .requests = {{"HaoPingOpen()"}}, .acknowledges = true};
    case holidayTab: return {.number = kind, .hint = "jrlb", .requests = {{"JieRiLiBaoOpen()"}}};
    case recoveryTab: return {.number = kind, .hint = "zyzh", .requests = {{"ZiYuanZhaoHui_Open", "YunRewardHallDialog`12,0"}}};
    case shareTab: return {.number = kind, .hint = "fxhl", .requests = {{"ShareFriendPanel"}}};
    default: return {.number = kind};
    }
}

bool YunRewardHallDialog::OnScriptMsg(const ScriptMsg& message) {
    // The base class handles the message first, since a tab list chooses the first tab and the
    // guide's choice has to come after that.
    const bool known = Q8Dialog::OnScriptMsg(message);
    followRecoveryGuide();
    return known;
}

void YunRewardHallDialog::offerTabs(const Fields<'+'>& listed) {
    std::vector<int> kinds;
    for (std::size_t i = 1; i < listed.size(); ++i) kinds.push_back(listed.number(i));
    showInPlace();
    tabs.offer(kinds);
    tabs.chooseFirst();
}

void YunRewardHallDialog::followRecoveryGuide() {
    int& current = guide::guideManager::getme().CurGuideId;
    if (current != RecoveryGuide::guide) return;
    // Cleared before the tab is chosen, so that the next message does not bring the player back
    // here.
    current = 0;
    pages.show();
    tabs.choose(recoveryTab);
}

}
