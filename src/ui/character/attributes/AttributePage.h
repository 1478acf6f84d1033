/*
 * Declares a page that draws itself from the player and the worn items. Its members bind to panels
 * of the dialog's frame as they are built, so the constructor's body can use all of them at once.
 * Signals reach the drawing methods through the three `Redraw` members.
 */
#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8ProgressBar.h"
#include "engine/component/Redraw.h"
#include "game/creatures/MainPlayer.h"
#include "ui/widgets/AttributeTip.h"
#include "ui/widgets/Drawer.h"
#include "ui/widgets/PaperDoll.h"
#include "ui/widgets/WornCells.h"

namespace character {

// The first tab: the character's attributes, and his figure between the items that he wears.
class AttributePage final : public Page {
public:
    explicit AttributePage(Q8Dialog& frame);

private:
    void onShow() override { showBars(); } // no signal reports a change of the internal force
    void placeCells();
    void wireDrawer();
    void wireButtons();

    void showIdentity();
    void showMyProperties();
    void showBars();
    void RefEquip();
    void drawInsights();

    MainPlayer& player = MainPlayer::getme();
    Digits fightPower{get<Q8Panel>(659), {.pattern = "fpNum%s_1", .pitch = 35, .at = {140, 4}, .room = 245}};
    PaperDoll doll{get<Q8Panel>(194)};
    WornCells cells{items::TYPE_EQUIP};

    // The constructor shows one of these two and hides the other, following the drawer.
    Q8Panel& mainRows = get<Q8Panel>(603);
    Q8Panel& specialRows = get<Q8Panel>(580);
    // The panel moves only up and down: y is 168 when open and 580 when closed. It opens at once
    // and takes 200 ms to close.
    Drawer drawer{get<Q8Panel>(578), {.open = {5, 168}, .closed = {5, 580}, .opening = 0ms, .closing = 200ms}};
    AttributeTip tip;

    // The redraws stand last, so they are destroyed first, before the members that their functions
    // draw.
    Redraw redrawBars{*this, [this] { showBars(); }};
    Redraw redrawCells{*this, [this] { RefEquip(); }};
    // These three share a redraw because they depend on many of the same signals.
    Redraw redrawValues{*this, [this] {
                            showIdentity();
                            showMyProperties();
                            drawInsights();
                        }};
};

}
