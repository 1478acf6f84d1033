#pragma once

#include "game/script/LeftTimeTicker.h"
#include "ui/widgets/ActingCount.h"
#include "ui/widgets/InfoPanel.h"
#include "ui/widgets/RewardRow.h"

namespace instances {

// The panel in the climbing trial. Five seconds after a floor is cleared, it requests the next floor.
class ChuangTianGuanXinXi final : public Q8Dialog, public One<ChuangTianGuanXinXi> {
public:
    ChuangTianGuanXinXi();

private:
    void onShow() override;
    void fill(const Json&);
    void countToNextFloor();
    void goToNextFloor();
    void endVisit();
    void leaveTrial();
    void stopCount();
    void huntSoon();
    void setMallItemInfo();

    std::string countedFloor; // where the last count began
    bool isGoingOn = false;   // he has ordered the next floor, and the server hasn't told its data since
    Q8Panel& clearedMark = get<Q8Panel>(32);
    Q8Panel& nextFloorBox = get<Q8Panel>(33);
    Q8Panel& boostList = get<Q8Panel>(37);
    Q8Label& damage = get<Q8Label>(42);
    std::array<itembox, 2> boostCells{itembox{get<Q8Panel>(46)}, itembox{get<Q8Panel>(47)}};
    RewardRow rewards{get<Q8Panel>(31), {.pitch = {itembox::side, 0}, .limit = 3, .framed = true}};
    LeftTimeTicker floorTime{get<Q8Label>(51), LeftTimeTicker::untilEnded()};
    ActingCount nextFloor{*this, [this](int left) { get<Q8Label>(36).setText(toText(left)); }, [this] { goToNextFloor(); }};
    FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::leftWhileOpen};
    LeaveButton leave{get<Q8Button>(16), [this] { leaveTrial(); }};
};

}
