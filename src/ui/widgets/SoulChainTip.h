#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/soulChainTexts.h"

// Explains a soul chain, which is a bonus for all worn equipment together: the step that is reached, the next, and their bonuses. The
// next touch on the interface hides it, unless it is on another button with such a tip.
//
//     SoulChainTip::attach(get<Q8Button>(596), SoulChain::strengthening);
//     SoulChainTip::attach(get<Q8Button>(535), SoulChain::strengthening, [] { return false; });      the hero's
//
// When it is opened by its name, the page is "strengthen", "level", "soulstones" or "legend", and the argument "X,Y" or "X,Y,hero":
// the anchor's corner.
class SoulChainTip final : public Q8Dialog, public One<SoulChainTip> {
public:
    SoulChainTip();

    // A tap on the button shows the tip beside it. `isMain` is called at each tap: false means the hero's chain. Without it, the chain is the player's.
    static void attach(Q8Component& button, SoulChain, std::function<bool()> isMain = {});
    void showSoulChain(Point anchor, SoulChain, bool isMain = true);

private:
    void onWish(const Wish&) override;

    Q8Label& body = get<Q8Label>(2).wrap();
    bool touchIsOnChainButton = false;
};
