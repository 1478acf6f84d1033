/*
 * Keeps the little state that the offline dialog needs between a message and a tap. `fill` sets
 * it, `showClaim` draws from it, and the private claim methods decide by it.
 */
#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/RewardRow.h"

namespace events {

// Shows what the character earned while the player was offline.
class Offlinedialog2 final : public Q8Dialog {
public:
    Offlinedialog2();

private:
    void askAndShow();
    void fill(const Json&);
    void showClaim();

    void onClaim();
    void leave();
    void claimOrOfferTopUp();
    void claimAndClose();

    Q8Button& claim = get<Q8Button>(53);
    Q8LabelButton& vipLink = get<Q8LabelButton>(67);
    RewardRow firstSet{get<Q8Panel>(40), {.pitch = {115, 90}, .columns = 2}};
    RewardRow secondSet{get<Q8Panel>(64), {.pitch = {100, 90}, .columns = 3}};
    int rewardsToday = 0;
    // False until a message reports time away, so leaving before that simply closes the dialog.
    bool hasRewards = false;
};

}
