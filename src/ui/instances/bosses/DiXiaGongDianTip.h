/*
 * Declares the panel of the palace's bosses. Its rows, fold button and leave button are bound to
 * the dialog's controls as members, while the hold on the quest button comes and goes with the
 * panel's visibility.
 */
#pragma once

#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"
#include "game/script/LeftTimeTicker.h"
#include "ui/widgets/InfoPanel.h"

namespace instances {

// The bosses of the underground palace. The HUD hides this panel on other maps.
class DiXiaGongDianTip final : public Q8Dialog {
public:
    DiXiaGongDianTip();

private:
    struct DXGDCell : Row {
        using Row::Row;
        LeftTimeTicker respawn{get<Q8Label>(6), LeftTimeTicker::untilEnded("已刷新", secondtominutetime)};
    };
    void listBosses(const Json&);
    void onShow() override;
    void onHide() override;

    Rows<DXGDCell> rows{get<Q8TouchSheet>(10), get<Q8Panel>(3)};
    FoldButton fold{get<Q8Button>(2), get<Q8Panel>(1), FoldButton::leftWhileOpen};
    LeaveButton leave{get<Q8Button>(11), "DXGD_Leave", LeaveButton::asksPlainly()};
    QuestAreaHold tracker{*this};
    // Optional, so that `onShow` can take the hold and `onHide` give it up while the dialog lives
    // on.
    std::optional<hud::Hud::Hold> trackerButton;
};

}
