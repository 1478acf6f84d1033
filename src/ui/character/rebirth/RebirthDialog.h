/*
 * Declares the player's version of the rebirth page, which supplies the hooks the base class asks
 * for. It keeps little state of its own: two power displays in one style and the record of recent
 * refusals.
 */
#pragma once

#include "ui/widgets/RebirthPage.h"
#include "ui/widgets/Refusals.h"

namespace character {

// The player's rebirth tab. It refuses a rebirth without enough cultivation.
class RebirthDialog final : public RebirthPage {
public:
    explicit RebirthDialog(Q8Dialog& frame);

private:
    items::Wearer wearer() const override { return items::Wearer::player(); }
    i64 experience() const override;
    bool mayAskForRebirth() override;
    void showEffects(int effectId) override;

    static constexpr DigitStyle powerStyle{.pattern = "ui_hero:fpNum%s_1", .pitch = 35, .at = {144, 7}};
    Digits currentPower{get<Q8Panel>(873), powerStyle};
    Digits nextPower{get<Q8Panel>(874), powerStyle};
    Refusals refusals;
};

}
