#pragma once

#include "engine/component/Q8ListBox.h"
#include "ui/widgets/InfoPanel.h"
#include "ui/widgets/ScoreBoard.h"

namespace events {

// The panel of an activity's boss. During the fight, the board lists the players' damage; afterwards, the rewards to claim.
class BaiGuZhanJiangInfo final : public Q8Dialog {
public:
    BaiGuZhanJiangInfo();

private:
    void fill(const Json&);
    void showBoard(const Json&, bool fighting);
    void showTokens();

    Q8Label& ownDamage = get<Q8Label>(55);
    ScoreBoard board{get<Q8ListBox>(15), get<Q8Panel>(16), {.place = 34, .name = 17, .score = 18}};
    FoldButton fold{get<Q8Button>(4), get<Q8Panel>(1), FoldButton::leftWhileOpen};
    LeaveButton leave{get<Q8Button>(21), "ChuMoBOSS_Leave"};
    QuestAreaHold tracker{*this};
};

}
