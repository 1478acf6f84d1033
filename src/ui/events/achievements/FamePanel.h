#pragma once

#include "engine/component/Page.h"
#include "game/items/inspection/Inspection.h"
#include "ui/widgets/PaperDoll.h"

namespace events {

// The player's fame, the three most famous players, and the activities that give fame.
class FamePanel final : public Page {
public:
    explicit FamePanel(Q8Dialog&);
    void open(); // asks for the page's data

private:
    struct Place {
        Place(Q8Dialog&, int nameLabel, int figurePanel);
        Q8Label& label;
        PaperDoll figure;
        std::string player;
    };

    void wireSources();
    void takeFame(const ScriptMsg&);
    void showStanding(const Json&);
    void showTopThree(const Json& names);
    void setAppearence(const items::Inspected&);
    void setMyRankInfo(int place);

    Q8Panel& bar = get<Q8Panel>(284);
    Q8Label& dailyLoss = get<Q8Label>(212);
    std::array<Place, 3> places{Place{frame, 208, 209}, Place{frame, 269, 270}, Place{frame, 274, 275}};
    bool wasOpened = false, showsSources = false;
};

}
