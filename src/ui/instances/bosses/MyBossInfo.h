#pragma once

#include "ui/widgets/AttentionGlow.h"
#include "ui/widgets/InfoPanel.h"
#include "ui/widgets/RewardRow.h"

namespace instances {

// The panel on the map of a personal boss.
class MyBossInfo final : public Q8Dialog {
public:
    MyBossInfo();

private:
    void onShow() override {
        fold.toEdge();
        fold.pointLeft();
    }
    void showTarget(const Json&);
    void showQuitLead();

    Q8Label& target = get<Q8Label>(7);
    Q8Panel& beatenMark = get<Q8Panel>(25);
    RewardRow rewards{get<Q8Panel>(15), {.pitch = {70, 70}, .scale = 60 / itembox::ITEM_WIDTH}};
    FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::rightWhileOpen};
    QuestAreaHold tracker{*this};
    LeaveButton leave{get<Q8Button>(33), "GeRenBoss_Leave", LeaveButton::asksPlainly()};
    AttentionGlow leaveGlow{get<Q8Button>(33)};
    bool isBeaten = false, hasLed = false;
};

}
