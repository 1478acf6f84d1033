/*
 * Declares the maze panel, with its three alternative views, four gate buttons and countdown.
 * Script messages enter through `OnScriptMsg`, which prepares the views before the handlers
 * registered in the constructor fill them.
 */
#pragma once

#include "game/script/LeftTimeTicker.h"
#include "ui/widgets/InfoPanel.h"

namespace instances {

// The panel inside the maze. It also sets `GateMarks::gateHash`, by which the map shows the open gates.
class ShiMuMiGongXinXi final : public Q8Dialog, public One<ShiMuMiGongXinXi> {
public:
    ShiMuMiGongXinXi();
    bool OnScriptMsg(const ScriptMsg&) override;

private:
    // Hiding also closes the panel, so that `onClose` runs and no gate stays lit on the map.
    void onHide() override { Close(); }
    void onClose() override;

    void hideViews();
    void showFloor(const Json&);
    void showGates(const std::vector<Json>&);
    void showBossFloor(const Json&);

    // `time` must be declared before `timeLeft`, whose initialiser uses it.
    Q8Label &floorName = get<Q8Label>(36), &count = get<Q8Label>(37), &time = get<Q8Label>(44);
    Q8Panel &usualView = get<Q8Panel>(43), &topView = get<Q8Panel>(46), &bossView = get<Q8Panel>(49);
    std::array<Q8LabelButton*, 4> gates{&get<Q8LabelButton>(39), &get<Q8LabelButton>(40), &get<Q8LabelButton>(41),
                                        &get<Q8LabelButton>(42)};
    FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::leftWhileOpen};
    LeaveButton leave{get<Q8Button>(38), "MazeLeave", LeaveButton::warnsOfLoss()};
    QuestAreaHold tracker{*this};
    LeftTimeTicker timeLeft{time, {.format = TimerFormat::FORMAT_MS_COLON, .running = red, .isFormat = true}};
};

}
