#pragma once

#include "engine/component/Redraw.h"
#include "ui/widgets/NpcAnchor.h"
#include "ui/widgets/RewardRow.h"
#include "ui/widgets/SingleOrder.h"
#include "ui/widgets/SlidingDialog.h"

namespace quests {

// Where demon-slaying tokens are handed in. The NPC's talk writes label 8 and asks for the data, which show the dialog.
class ChuMoDialog final : public SlidingDialog {
public:
    ChuMoDialog();
    void setVisible(bool) override;

private:
    void onSlideIn() override;
    void fill(const Json&);
    void showRewards(const items::Rewards&);
    void showNeeds(const std::vector<Json>&);
    void setItemCount();

    SingleOrder handIn; // it costs tokens
    NpcAnchor anchor{*this};
    const std::vector<Q8Component*> rewardPanels{&get<Q8Panel>(49), &get<Q8Panel>(50), &get<Q8Panel>(51)};
    RewardRow rewards{rewardPanels};
    Q8Panel& vipArea = get<Q8Panel>(64);
    itembox vipReward{get<Q8Panel>(65)};
    Redraw recount{*this, [this] { setItemCount(); }};
};

}
