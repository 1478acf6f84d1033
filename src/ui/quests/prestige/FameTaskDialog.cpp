/*
 * Shows the prestige quests with the actions for the selected one, and the step rewards for the
 * prestige score. The server fills it: a message with code 1 goes to `fill`, which rebuilds the
 * list, updates the steps and opens the dialog if it is closed. `taskPanel` points to the selected
 * cell, and the action buttons read the quest from it at the moment of the tap. They send orders
 * and leave the display to the next message.
 */
#include "ui/quests/prestige/FameTaskDialog.h"

#include "engine/component/Q8Animation.h"
#include "engine/component/Q8UIManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/guide/guideManager.h"
#include "game/quests/Quests.h"
#include "game/script/orders.h"
#include "game/travel/Travel.h"

namespace quests {

namespace {

// Each is the first of a row of consecutive IDs: the step with index 1 has button 24, mark 28 and
// glow 43.
constexpr int firstStepButton = 23, firstClaimedMark = 27, firstStepGlow = 42;

// During this main quest, the tutorial explains this prestige quest.
constexpr int taughtPrestigeQuest = 18004, teachingMainQuest = 785;
constexpr int prestigeListGuide = 73, prestigeSelectionGuide = 80, prestigeReturnGuide = 81;

void beginPrestigeTutorial() {
    guide::guideManager& guide = guide::guideManager::getme();
    const Quests& quests = Quests::getme();
    if (quests.MainquestID() != teachingMainQuest || quests.MainquestStatus() != QUESTDOING) return;
    // The list is rebuilt with new data, so without this test a refill would throw a running
    // tutorial back to its start.
    if (!isOneOf(guide.CurGuideId, {prestigeListGuide, prestigeSelectionGuide, prestigeReturnGuide}))
        guide.SetStudyByIDFromSever(prestigeListGuide);
}

void resumePrestigeGuide(int id) {
    guide::guideManager& guide = guide::guideManager::getme();
    if (guide.SpecialGudeId == id) guide.SetStudyByIDFromSever(id);
}

}

void FameTaskDialog::TaskCellPanel::setQuest(PrestigeQuest shown) {
    quest = std::move(shown);
    get<Q8Panel>(10).setBgImage(std::to_string(quest.questId), "1");
    get<Q8Label>(12).formatText(quest.value);
    Q8Panel& statusMark = get<Q8Panel>(11);
    // A quest not yet accepted has no mark; a status other than QUESTDOING then counts as done.
    statusMark.setVisible(quest.questStatus != QUESTNOAWORD);
    statusMark.setBgImage(quest.questStatus == QUESTDOING ? "doing" : "done", "1");
}

FameTaskDialog::FameTaskDialog() : Q8Dialog("fameTask") {
    // The handler keeps `name` as a view, so the text must outlive the dialog, as a literal does.
    const auto sendOnTap = [this](Q8Button& button, std::string_view name) {
        button.onTap([this, name] {
            if (taskPanel) asked[taskPanel->quest.questId].order(name, taskPanel->quest.questId);
        });
    };
    sendOnTap(accept, "recvivePrestigeQuest");
    sendOnTap(drop, "deletePrestigeQuest");
    sendOnTap(finishByIngots, "finishPrestigeQuestByRmb");
    sendOnTap(finish, "finishPrestigeQuest");
    finish.onTap([this] {
        // Notes the time only for a quest in progress, where the button means to set out. A tap
        // that claims a reward mustn't make a later journey close the dialog.
        if (taskPanel && taskPanel->quest.questStatus == QUESTDOING) setOutAt = Clock::getme().now();
    });
    Watched<std::string>& road = travel::Travel::getme().cur_AutoRoadStr;
    listen(road.changed, [this, &road](const std::string&) {
        if (!road.get().empty() && Answers::getme().isDue(setOutAt)) Close();
    });
    // The order counts the steps from 1, so button 23 sends 1.
    for (int index = 0; index < stepCount; ++index)
        get<Q8Button>(firstStepButton + index).onTap([index] { order("getRewardByPrestigeScore", index + 1); });
    get<Q8Button>(15).onTap([this] {
        Close();
        openDialog("AchievementDialog", {.page = "fame"});
    });
    onCode(1, &FameTaskDialog::fill);
    listen(MainPlayer::getme().returned, [this] {
        if (visible() && !cells.empty()) ask(*this, "prestigeQuestPanel"); // a talk that has opened it isn't repeated
    });

    rewards.setWordWrap(true);
    drop.hide();
    // Starts in the empty state, with no quest selected and the steps locked, until the first
    // message comes.
    select(nullptr);
    showSteps({});
}

void FameTaskDialog::onShow() { resumePrestigeGuide(prestigeReturnGuide); }

void FameTaskDialog::fill(const Json& data) {
    // Read first, because the next two lines drop the pointer and destroy the cell it points to.
    const int selected = taskPanel ? taskPanel->quest.questId : 0;
    select(nullptr);
    cells.clear();
    // A message without `questtab` leaves the list empty, while one without `statustab` leaves the
    // steps as they are.
    if (data.has("questtab")) listQuests(PrestigeList::read(data["questtab"]), selected);
    if (data.has("statustab")) showSteps(data["statustab"].sequence());
    if (visible()) onShow(); // continues the guide
    else show();
}

// Keeps the selected quest if the new list contains it, so that the next tap doesn't pay for another quest.
void FameTaskDialog::listQuests(PrestigeList listed, int selected) {
    for (PrestigeQuest& quest : listed.quests) {
        TaskCellPanel& cell = cells.add();
        cell.setQuest(std::move(quest));
        // The handler and `taskPanel` refer to the cell itself, so it must keep its address while
        // more cells are added.
        cell.onTap([this, &cell] {
            select(&cell);
            if (cell.quest.questId == taughtPrestigeQuest) resumePrestigeGuide(prestigeSelectionGuide);
        });
        if (cell.quest.questId == taughtPrestigeQuest) beginPrestigeTutorial();
    }
    // Falls back to the list's own choice, an index that fits `cells` because they are added in
    // the same order.
    const auto kept = std::ranges::find(cells, selected, [](const TaskCellPanel& cell) { return cell.quest.questId; });
    if (kept != cells.end()) select(&*kept);
    else select(listed.chosen ? &cells[*listed.chosen] : nullptr);
}

void FameTaskDialog::select(const TaskCellPanel* chosen) {
    taskPanel = chosen;
    // Null matches no cell, so it clears the mark everywhere.
    for (TaskCellPanel& cell : cells) cell.selectionMark.setVisible(&cell == chosen);

    const PrestigeQuest quest = chosen ? chosen->quest : PrestigeQuest{};
    picture.setBgImage(chosen ? quest.largePicture() : "", "1");
    questName.setText(quest.questName);
    rewards.setText(quest.rewards);
    price.formatText(quest.needrmb);
    showActions(quest.questStatus);
}

void FameTaskDialog::showActions(int status) {
    const bool doing = status == QUESTDOING;
    accept.setVisible(status == QUESTNOAWORD);
    price.setVisible(doing);
    finishByIngots.setVisible(doing);
    finishByIngots.setPosition(211, 370);
    finish.setVisible(doing || status == QUESTCOMPLETED);
    finish.setText(doing ? "立即前往" : "领取奖励");
    // With a quest in progress the button shares the row with finishByIngots at 211; with a
    // completed one it stands alone at 109.
    finish.setPosition(doing ? Point{7, 370} : Point{109, 371});
}

void FameTaskDialog::showSteps(const std::vector<Json>& states) {
    constexpr int scorePerStep = 25;
    int reached = 0;
    for (int index = 0; index < stepCount; ++index) {
        // Steps beyond the end of the data count as locked.
        const int state = index < std::ssize(states) ? states[std::size_t(index)].number() : locked;
        showStep(index, state);
        // Keeps the last step that isn't locked: claimed, claimable, locked gives 2, and the bar
        // shows 50.
        if (state != locked) reached = index + 1;
    }
    progress.setValue(reached * scorePerStep, stepCount * scorePerStep);
}

void FameTaskDialog::showStep(int index, int state) {
    Q8Button& chest = get<Q8Button>(firstStepButton + index);
    chest.setBgImage(state == locked ? "fameGet1" : "fameGet2", "1");
    // Only a claimable chest takes taps, so a reward can't be asked for again once its step is
    // shown as claimed.
    chest.touchable = state == claimable;
    get<Q8Panel>(firstClaimedMark + index).setVisible(state == claimed);
    Q8Animation& glow = get<Q8Animation>(firstStepGlow + index);
    if (state == claimable) glow.start();
    else glow.stop();
}

}
