#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8ListBox.h"
#include "engine/component/Q8ProgressBar.h"
#include "engine/component/Rows.h"
#include "ui/quests/prestige/PrestigeQuest.h"
#include "ui/widgets/SingleOrder.h"

#include <map>

namespace quests {

// The prestige quests, and the four rewards for the day's prestige.
class FameTaskDialog final : public Q8Dialog {
public:
    FameTaskDialog();

private:
    struct TaskCellPanel : Row {
        using Row::Row;
        void setQuest(PrestigeQuest);

        Q8Panel& selectionMark = get<Q8Panel>(31);
        PrestigeQuest quest;
    };
    enum StepState { locked, claimable, claimed };
    static constexpr int stepCount = 4;

    void onShow() override;
    void fill(const Json&);
    void listQuests(PrestigeList, int selected);
    void select(const TaskCellPanel*); // null: none
    void showActions(int status);
    void showSteps(const std::vector<Json>& states);
    void showStep(int index, int state);

    Q8ListBox& list = get<Q8ListBox>(3);
    Q8Panel& pattern = get<Q8Panel>(9);
    Rows<TaskCellPanel> cells{list, pattern, {.pitch = {0, pattern.height() + 5}}};
    const TaskCellPanel* taskPanel = nullptr;    // the selected cell
    std::map<int, SingleOrder> asked;            // by quest id; the player can't pay twice for the same quest
    Milliseconds setOutAt = Milliseconds::min(); // when the player tapped the button that leads to his quest

    Q8Panel& picture = get<Q8Panel>(8);
    Q8Label& questName = get<Q8Label>(21);
    Q8Label& rewards = get<Q8Label>(18);
    Q8Label& price = get<Q8Label>(41);
    Q8Button& accept = get<Q8Button>(22);
    Q8Button& drop = get<Q8Button>(33); // gives up the quest; hidden, because the game doesn't offer that yet
    Q8Button& finishByIngots = get<Q8Button>(34);
    Q8Button& finish = get<Q8Button>(35);
    Q8ProgressBar& progress = get<Q8ProgressBar>(14);
};

}
