#pragma once

#include "game/social/Rankings.h"
#include "ui/social/rank/RankPanel.h"
#include "ui/widgets/Pager.h"

namespace social {

// Eight rankings, with a menu of actions on the tapped player. Each ranking opens on the page that it showed last.
class RankDialog final : public Q8Dialog, public One<RankDialog> {
public:
    RankDialog();

private:
    void onShow() override { askForBookmarkedPage(); }
    void onClose() override;

    void wireMenu();
    void selectRanking(int wanted);
    void askForBookmarkedPage();
    void displayRankInfos(const RankingPage&);
    void selectedPlayer(const RankPanel&, Point onStage);
    void hidePopups(const Q8Component& tapped);

    Rankings& rankings = Rankings::getme();
    Rows<RankPanel> rows;
    Pager pager;
    Q8Button& helpButton = get<Q8Button>(49);
    Q8Panel& help = get<Q8Panel>(50);
    Q8Panel& menu = get<Q8Panel>(52);
    Q8Label& valueHeader = get<Q8Label>(67);
    Q8Label& jobHeader = get<Q8Label>(68);

    int type = 0;
    std::string targetName; // the player whom the menu is about
    int targetHeroJob = 0;
};

}
