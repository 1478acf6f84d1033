#pragma once

#include "engine/component/Q8ListBox.h"
#include "ui/widgets/InfoPanel.h"
#include "ui/widgets/ScoreBoard.h"

namespace events {

// Shows the ranking of the night battle, of an event in the town, of the guild's secret realm or of the guild's defence.
class ActRankInfoDialog final : public Q8Dialog, public One<ActRankInfoDialog> {
public:
    ActRankInfoDialog();
    void setInfo(const std::string& ranking);

private:
    enum Part { eventPart = 22, ownScore = 19, floorPart = 23, ownFloorScore = 20 };
    void showOnly(std::initializer_list<Part>);
    void setYZAV(const std::string& ranking);
    void setTKRQ(const std::string& ranking);
    void SetArrange(const Json& floor);
    void leaveInstance() const;

    Q8ListBox& eventList = get<Q8ListBox>(15);
    ScoreBoard eventBoard{eventList, get<Q8Panel>(16), {.name = 17, .score = 18, .free = true}};
    ScoreBoard floorBoard{get<Q8ListBox>(28), get<Q8Panel>(16), {.name = 17, .score = 18, .free = true}};
    FoldButton fold{get<Q8Button>(4), get<Q8Panel>(1), FoldButton::leftWhileOpen};
    LeaveButton leave{get<Q8Button>(21), [this] { leaveInstance(); }, LeaveButton::Question{"是否退出副本"}};
    std::string instance; // "HHMJ": the secret realm; "HHSH": the defence
    int nightRankings = 0;
};

}
