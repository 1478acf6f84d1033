#pragma once

#include "game/instances/outings.h"
#include "ui/widgets/InfoPanel.h"
#include "ui/widgets/RewardRow.h"

namespace instances {

// The panel inside the demon tower.
class SuoYaoTaXinxi final : public Q8Dialog {
public:
    SuoYaoTaXinxi();

private:
    RewardRow rewards{get<Q8Panel>(11), {.pitch = {70, 70}, .scale = 60 / itembox::ITEM_WIDTH}};
    FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::leftWhileOpen};
    LeaveButton leave{get<Q8Button>(16), [] { travelToTown(travel::Travel::Fare::paid); }};
};

}
