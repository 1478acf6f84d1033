#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/path/MapCell.h"

#include <optional>

// Binds a dialog to an NPC. One such dialog shows at a time: the next one hides it. A step that takes the
// player 6 or more cells from the anchor, on either axis, hides it too. Needs a main player.
//
//     NpcAnchor anchor{*this};                          a member of the dialog
//     void Offer::onSlideIn() { anchor.dropAt(302); }   whenever it is asked to show
class NpcAnchor {
public:
    explicit NpcAnchor(Q8Dialog&, bool staysInFront = false); // if so, the next NPC's dialog opens behind it

    void dropAt(int npcId); // on that NPC's cell, or on the player's when the NPC is not in sight
    void dropAtPlayer();
    void dropNowhere(); // for a dialog that stays when the player walks away

private:
    void drop(std::optional<MapCell>);
    void CheckNpcDialog();

    Q8Dialog& dialog;
    std::optional<MapCell> cell;
};
