/*
 * Ties the siege's info panel to its controls and holds the last scores, which the tabs choose
 * between.
 */
#pragma once

#include "engine/component/Q8Tab.h"
#include "engine/component/Q8TouchSheet.h"
#include "ui/widgets/InfoPanel.h"
#include "ui/widgets/ScoreBoard.h"

namespace guild {

// The info panel of the siege: the scores of the players and of the guilds.
class LcbattleInfoDialog final : public Q8Dialog {
public:
    LcbattleInfoDialog();

private:
    // Opens the panel out at each showing, even if it was folded before.
    void onShow() override { fold.unfold(); }
    void showScores(const ScriptMsg&);
    void showPageScore();

    Q8Tab& tabs = get<Q8Tab>(1);
    Q8TabButton& guildsTab = get<Q8TabButton>(4);
    Q8Label& ownScore = get<Q8Label>(11);
    Q8Label& pageScore = get<Q8Label>(33);
    ScoreBoard players{get<Q8TouchSheet>(15), get<Q8Panel>(40), {.place = 41, .name = 42, .score = 43}, {.at = {0, 0}}};
    ScoreBoard guilds{get<Q8TouchSheet>(35), get<Q8Panel>(44), {.place = 45, .name = 46, .score = 47}, {.at = {0, 0}}};
    FoldButton fold{get<Q8Button>(6), tabs, FoldButton::leftWhileOpen};
    QuestAreaHold tracker{*this};

    // Both start as "0" because a tab can be selected before the first message has brought any
    // scores.
    std::string personScore = "0", guildScore = "0";
};

}
