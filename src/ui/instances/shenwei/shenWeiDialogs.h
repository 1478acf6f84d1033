#pragma once

#include "engine/component/Amount.h"
#include "engine/component/Redraw.h"
#include "ui/instances/RewardEntry.h"
#include "ui/widgets/AttentionGlow.h"
#include "ui/widgets/InfoPanel.h"

namespace instances {

// The entry to the ShenWei dungeon. To reach the next floor, the player must kill the boss and have enough keys.
class ShenWeiMoYu final : public RewardEntry {
public:
    ShenWeiMoYu();

private:
    void fill(const Json&);
};

// The dialog of the NPC who takes the player to the next floor.
class ShenWeiShiZhe final : public SlidingEntry {
public:
    ShenWeiShiZhe();

private:
    void fill(const Json&);
    void setItemCount();

    Redraw recount{*this, [this] { setItemCount(); }};
    int keysNeeded = 0;
};

// The panel inside the dungeon.
class ShenWeiCopyDialog final : public Q8Dialog, public One<ShenWeiCopyDialog> {
public:
    ShenWeiCopyDialog();

private:
    void fill(const Json&);
    void SetItemInfo_swmy();

    Q8LabelButton& bossLink = get<Q8LabelButton>(41);
    Q8Panel& killedMark = get<Q8Panel>(25);
    Q8Label& floorName = get<Q8Label>(6);
    Q8Button& next = get<Q8Button>(40);
    AttentionGlow nextGlow{next};
    Amount keys{get<Q8Label>(14)};
    RewardRow rewards{get<Q8Panel>(11)};
    FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::rightWhileOpen};
    LeaveButton leave{get<Q8Button>(16), "MoYuLeave"};
    Redraw recount{*this, [this] { SetItemInfo_swmy(); }};

    int keysNeeded = 0;
    bool mayClimb = false; // the boss is dead, and this isn't the top floor
};

}
