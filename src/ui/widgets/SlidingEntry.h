#pragma once

#include "ui/widgets/NpcAnchor.h"
#include "ui/widgets/SlidingDialog.h"

// The dialog from which the player enters a dungeon or an event. It slides in at the left edge, and a button of its layout hides it.
//
//     Maze::Maze() : SlidingEntry("maze", {.closeButton = 43, .silent = true, .hidesOnWalkingAway = true}) {}
class SlidingEntry : public SlidingDialog {
public:
    struct Manner {
        int closeButton = 0; // 0: the layout has none of its own
        Exit exit = Exit::atOnce;
        bool silent = false;
        bool hidesOnWalkingAway = false; // from where the player stood when it was shown
        bool staysInFront = false;       // the next NPC's dialog opens behind it, since this one's offer would be lost
    };
    SlidingEntry(const std::string& layoutName, Manner);

    void setVisible(bool) override;

protected:
    void onSlideIn() override;

private:
    const Manner manner;
    NpcAnchor anchor{*this, manner.staysInFront};
};
