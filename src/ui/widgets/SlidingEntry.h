#pragma once

#include "ui/widgets/NpcAnchor.h"
#include "ui/widgets/SlidingDialog.h"

// The base of the dialogs from which the player enters a dungeon or an event.
//
//     Maze::Maze() : SlidingEntry("maze", {.closeButton = 43, .silent = true, .hidesOnWalkingAway = true}) {}
class SlidingEntry : public SlidingDialog {
public:
    struct Manner {
        int closeButton = 0; // 0: the layout has none
        Exit exit = Exit::atOnce;
        bool silent = false;
        bool hidesOnWalkingAway = false; // measured from the player's cell when it is shown
        bool staysInFront = false;       // the next NPC's dialog opens behind this one instead of hiding it
    };
    SlidingEntry(const std::string& layoutName, Manner);

    void setVisible(bool) override;

protected:
    void onSlideIn() override;

private:
    const Manner manner;
    NpcAnchor anchor{*this, manner.staysInFront};
};
