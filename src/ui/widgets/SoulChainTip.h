#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/soulChainTexts.h"

// Explains a soul chain, a bonus for the worn equipment as a whole. The next touch on the interface hides the tip.
// A `Wish` for it has the page "strengthen", "level", "soulstones" or "legend", and the argument "X,Y" or "X,Y,hero". The tip
// opens beside the point X,Y of the stage.
class SoulChainTip final : public Q8Dialog, public One<SoulChainTip> {
public:
    SoulChainTip();

    // Makes a tap on the button show the tip. `isMain` is called at each tap; false means the hero's chain, not the player's.
    static void attach(Q8Component& button, SoulChain, std::function<bool()> isMain = {});
    void showSoulChain(Point anchor, SoulChain, bool isMain = true);

private:
    void onWish(const Wish&) override;

    Q8Label& body = get<Q8Label>(2).wrap();
    bool touchIsOnChainButton = false;
};
