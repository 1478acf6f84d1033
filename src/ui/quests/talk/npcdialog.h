#pragma once

#include "game/quests/AutoQuest.h"
#include "game/quests/talk/Talk.h"
#include "ui/widgets/NpcAnchor.h"
#include "ui/widgets/RewardRow.h"
#include "ui/widgets/SlidingDialog.h"

namespace quests {

// An NPC's talk. Its layout mustn't dim the world, because automatic questing pauses while the world is dimmed.
class npcdialog final : public SlidingDialog, public One<npcdialog> {
public:
    npcdialog();

    void setTalk(Talk); // doesn't open the dialog
    void showTalk(Talk);

private:
    void onSlideIn() override;
    void onSlideOut() override { autoQuest.AutoTask_npccheck = false; }
    void onHide() override { setTalk({}); }
    void onClose() override { autoQuest.AutoTask_npccheck = false; }

    void showRewards();
    void handIn();
    bool autoTaskUpdate();

    // Called by the server's codes 1 to 4. Each opens another screen.
    void sethuishou();
    void showForge();
    void showTutorialSkill();
    void showRewardHall();

    Q8Label& words = get<Q8Label>(3);
    Q8Button& accept = get<Q8Button>(8);
    Q8Button& complete = get<Q8Button>(10);
    Q8Button& leave = get<Q8Button>(11);
    Q8Label& questKind = get<Q8Label>(47);
    Q8Label& rewardHeading = get<Q8Label>(48);
    static constexpr float rewardPitch = 100;
    RewardRow upperRewards{get<Q8Panel>(34), {.pitch = {rewardPitch, 0}}};
    RewardRow lowerRewards{get<Q8Panel>(34), {.at = {0, rewardPitch}, .pitch = {rewardPitch, 0}}};
    NpcAnchor anchor{*this};

    AutoQuest& autoQuest = AutoQuest::getme();
    Talk talk;
};

}
