#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Q8ProgressBar.h"
#include "ui/widgets/InfoPanel.h"
#include "ui/widgets/RewardRow.h"

namespace instances {

// The panel on a floor of the trial tower. Its three stars go dark as the time runs out.
class ShiLianTaxinxi final : public Q8Dialog, public One<ShiLianTaxinxi> {
public:
    ShiLianTaxinxi();

private:
    void onHide() override { clock.stop(); }
    void fill(const Json&);
    void writeTime(int seconds);
    void tick(int seconds);
    void finish();

    Q8Panel& finishedMark = get<Q8Panel>(25);
    Q8ProgressBar& timeBar = get<Q8ProgressBar>(35);
    RewardRow rewards{get<Q8Panel>(15)};
    FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::rightWhileOpen};
    LeaveButton leave{get<Q8Button>(33), "ChuMoLeave", LeaveButton::Question{"是否离开？", "确定", "取消"}};
    Countdown clock{*this};
};

}
