#pragma once

#include "engine/component/Q8ListBox.h"
#include "ui/widgets/InfoPanel.h"
#include "ui/widgets/ScoreBoard.h"

namespace instances {

// The panel of the night battle, with the ten best players and the player's own score.
class YeZhanAshvelXinXi final : public Q8Dialog, public One<YeZhanAshvelXinXi> {
public:
    YeZhanAshvelXinXi();

private:
    void showRanking(const Json&);
    void showScore(const Json&);
    void leaveBattle();

    ScoreBoard board{get<Q8ListBox>(15), get<Q8Panel>(16), {.place = 17, .name = 35, .score = 18}};
    FoldButton fold{get<Q8Button>(4), get<Q8Panel>(1), FoldButton::leftWhileOpen, 150ms};
    LeaveButton leave{get<Q8Button>(21), [this] { leaveBattle(); }};
    QuestAreaHold tracker{*this};
};

}
