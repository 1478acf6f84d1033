#pragma once

#include "game/instances/outings.h"
#include "game/script/LeftTimeTicker.h"
#include "ui/widgets/InfoPanel.h"

namespace instances {

// The panel on the map `closedTraining`. It counts down to the start, then marks the spots that multiply the experience.
class JiQingBiGuanXinXi final : public Q8Dialog, public One<JiQingBiGuanXinXi> {
public:
    JiQingBiGuanXinXi();

private:
    void fill(const Json&);
    void beginTraining();

    Q8Label& wait = get<Q8Label>(41);
    FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::rightWhileOpen};
    LeaveButton leave{get<Q8Button>(42), [] { travelToTown(travel::Travel::Fare::free); }};
    QuestAreaHold tracker{*this};
    LeftTimeTicker untilTraining{wait, LeftTimeTicker::keepingLastText(), [this] { beginTraining(); }};
    std::vector<Json> spots;
};

}
