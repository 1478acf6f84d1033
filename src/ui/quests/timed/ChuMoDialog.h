#pragma once

#include "engine/component/Redraw.h"
#include "ui/widgets/NpcAnchor.h"
#include "ui/widgets/RewardRow.h"
#include "ui/widgets/SingleOrder.h"
#include "ui/widgets/SlidingDialog.h"

namespace quests {

// The dialog in which the player hands in demon-slaying tokens. `visitDemonSlayingNpc` writes the NPC's words into it.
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

    SingleOrder handIn; // a second order would cost more tokens
    NpcAnchor anchor{*this};
    const std::vector<Q8Component*> rewardPanels{&get<Q8Panel>(49), &get<Q8Panel>(50), &get<Q8Panel>(51)};
    RewardRow rewards{rewardPanels};
    Q8Panel& vipArea = get<Q8Panel>(64);
    itembox vipReward{get<Q8Panel>(65)};
    Redraw recount{*this, [this] { setItemCount(); }};
};

}
