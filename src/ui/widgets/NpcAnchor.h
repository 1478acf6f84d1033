#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/path/MapCell.h"

#include <optional>

// Binds a dialog to an NPC. The dialog hides when the next such dialog opens, or when the player walks 6 or more cells away.
//
//     NpcAnchor anchor{*this};                          a member of the dialog
//     void Offer::onSlideIn() { anchor.dropAt(302); }   whenever it is asked to show
class NpcAnchor {
public:
    explicit NpcAnchor(Q8Dialog&, bool staysInFront = false); // if true, the next such dialog opens behind it

    void dropAt(int npcId); // anchors it to the NPC's cell, or to the player's if the NPC is not in sight
    void dropAtPlayer();
    void dropNowhere(); // for a dialog that stays when the player walks away

private:
    void drop(std::optional<MapCell>);
    void CheckNpcDialog();

    Q8Dialog& dialog;
    std::optional<MapCell> cell;
};
