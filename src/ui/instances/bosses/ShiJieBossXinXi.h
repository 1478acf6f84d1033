#pragma once

#include "engine/component/Q8TouchSheet.h"
#include "game/script/LeftTimeTicker.h"
#include "ui/widgets/InfoPanel.h"
#include "ui/widgets/ScoreBoard.h"

namespace instances {

// The panel of the fight against the world boss. It also sells two boosts ("inspirations").
class ShiJieBossXinXi final : public Q8Dialog {
public:
    ShiJieBossXinXi();

private:
    void showTime(int seconds);
    void showDamage(const Json&);
    void showCosts(const Json&);

    Q8Panel& inspirations = get<Q8Panel>(50);
    Q8Label &timeLeft = get<Q8Label>(42), &ownDamage = get<Q8Label>(36);
    LeftTimeTicker clock{timeLeft, LeftTimeTicker::untilEnded()};
    ScoreBoard board{get<Q8TouchSheet>(32), get<Q8Panel>(33), {.place = 34, .name = 35, .score = 52}, {.at = {0, 0}}};
    FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::rightWhileOpen};
    QuestAreaHold tracker{*this};
    LeaveButton leave{get<Q8Button>(16), "WorldBoss_Leave"};
};

}
