#include "ui/quests/timed/XianShiQuest.h"

#include "engine/component/Q8ProgressBar.h"
#include "engine/config/BdfManager.h"
#include "engine/config/TimerFormat.h"
#include "game/script/orders.h"

namespace quests {

namespace {

constexpr int goalsOnBoard = 8;
constexpr std::array<int, goalsOnBoard> progressCovers{66, 65, 64, 63, 62, 69, 68, 67}; // in the order in which they disappear

}

XianShiQuest::XianShiQuest() : Q8Dialog("xianshirenwu") {
    for (int position = 1; position <= goalsOnBoard; ++position) {
        questInfo& goal = goals.add();
        goal.faceColumn(position % 2 == 1);
        goal.clear();
        goal.button.onTap([this, &goal, position] { press(goal, position); });
    }
    for (const int id : progressCovers) get<Q8Panel>(id).setAlpha(0.8f);
    get<Q8Panel>(70).touchable = false;
    explanation.setWordWrap(true);
    showProgress(0);
    onCode(1, &XianShiQuest::fill);
}

void XianShiQuest::onShow() { ask(*this, "SendPlane_XSQ"); }

void XianShiQuest::fill(const Json& data) {
    const std::vector<Json> entries = data["xianshi"].sequence();
    for (std::size_t i = 0; i < goals.size(); ++i) {
        if (i < entries.size()) goals[i].fill(entries[i]);
        else goals[i].clear();
    }
    count(data.number("endTime"));
    showProgress(int(std::ranges::count_if(goals, &questInfo::isComplete)));
    explanation.setText(text("XianshiInfo", data.number("dang")));
}

void XianShiQuest::press(const questInfo& goal, int position) {
    if (goal.isComplete) {
        order("Lingqu_XSQ", position);
        return;
    }
    if (LuaScript::getme().script(std::string{goal.travel})) hide(); // a copy, because the command may change `goal`
}

void XianShiQuest::showProgress(int completeGoals) {
    get<Q8ProgressBar>(55).setValue(completeGoals, goalsOnBoard);
    for (int i = 0; i < goalsOnBoard; ++i) get<Q8Panel>(progressCovers[std::size_t(i)]).setVisible(i >= completeGoals);
}

void XianShiQuest::count(int seconds) {
    if (seconds <= 0 && !countdown.running()) return;
    countdown.start(seconds, [this](int left) { writeTime(left); });
    writeTime(countdown.left());
}

void XianShiQuest::writeTime(int seconds) { timeLeft.setText(secondtofulltime(seconds)); }

// The columns mirror each other: rewards on the inner side, buttons on the outer side.
void XianShiQuest::questInfo::faceColumn(bool isLeft) {
    if ((button.x() < rewardPanel.x()) == isLeft) return;
    eachControl([this](Q8Component& control) { control.setPosition(width() - control.x() - control.width(), control.y()); });
}

void XianShiQuest::questInfo::fill(const Json& goal) {
    const int done = goal["jindu"].number("1"), needed = goal["jindu"].number("2");
    const bool isClaimed = goal.number("lingqu") != 0;
    isComplete = done >= needed;
    travel = replaceAll(goal.text("plane", ""), "|", "`");
    name.setText(::formatText("%s %d/%d", goal.text("name"), done, needed));
    claimedMark.setVisible(isClaimed);
    button.setVisible(!isClaimed);
    button.setText(isComplete ? "领取" : "前往");
    if (goal["jl"].has("1")) reward.setReward(items::readReward(goal["jl"]["1"]));
    else reward.ClearImage();
}

void XianShiQuest::questInfo::clear() {
    isComplete = false;
    name.setText("");
    claimedMark.hide();
    button.hide();
    reward.ClearImage();
}

}
