/*
 * Declares the page whose card, item cell and timer together carry one offer at a time, from the
 * search to the pause after the answer.
 */
#pragma once

#include "game/items/BetterEquipHint.h"
#include "ui/hud/frame/parts.h"
#include "ui/widgets/itembox.h"

namespace hud {

// Offers a better piece of equipment, and puts it on at a tap or after five seconds.
class EquipPrompt final : public HudPage {
public:
    explicit EquipPrompt(Q8Dialog& frame);

private:
    void waitForRevival();
    void lookForItem();
    void showBetterEquip(const items::stItem&, int position);
    void showProperties(const items::stItem&, int job);
    bool putOnEquip(PromptCard::End);
    void onHide() override;

    items::BetterEquipHint& hints = items::BetterEquipHint::getme();
    // These references must stay above `prompt` and `gain`, whose initialisers use `card`; members
    // are initialised in the order of declaration.
    Q8Panel &place = get<Q8Panel>(101), &card = get<Q8Panel>(103), &confirmation = get<Q8Panel>(609);
    PromptCard prompt{card, [this](PromptCard::End how) { return putOnEquip(how); }};
    itembox cell{get<Q8Panel>(112), items::TYPE_NO_TIP, true};
    StripNumber gain{card, gainStrip, get<Q8Panel>(556).position() + Point{get<Q8Panel>(556).width(), 0}};
    // Set with each offer; the answer uses it to choose between the player's and the hero's
    // positions.
    bool isForHero = false;
    Timer pause;
};

}
