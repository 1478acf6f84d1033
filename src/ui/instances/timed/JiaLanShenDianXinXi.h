/*
 * Declares the temple's panel, which joins a countdown with a row of three reward cells and
 * buttons to fold and leave.
 */
#pragma once

#include "game/script/LeftTimeTicker.h"
#include "ui/widgets/InfoPanel.h"
#include "ui/widgets/RewardRow.h"

namespace instances {

// The panel inside the temple.
class JiaLanShenDianXinXi final : public Q8Dialog, public One<JiaLanShenDianXinXi> {
public:
    JiaLanShenDianXinXi();

private:
    void count(int seconds);

    FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::leftWhileOpen};
    LeaveButton leave{get<Q8Button>(33), "JLSD_exit"};
    QuestAreaHold tracker{*this};
    RewardRow rewards{{&get<Q8Panel>(34), &get<Q8Panel>(35), &get<Q8Panel>(36)}};
    // The last text stays when the time is up: a count from 2 stops at 00:00:01.
    LeftTimeTicker timeLeft{get<Q8Label>(4), LeftTimeTicker::keepingLastText(true)};
};

}
