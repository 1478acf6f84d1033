/*
 * Declares the rebirth page of the current hero, whose wearer is looked up on each call and so
 * follows a change of hero.
 */
#pragma once

#include "ui/widgets/RebirthPage.h"

namespace hero {

// The rebirth tab, for the current hero.
class HeroRebirthDialog final : public RebirthPage {
public:
    explicit HeroRebirthDialog(Q8Dialog& frame);

private:
    items::Wearer wearer() const override { return items::Wearer::hero(items::currentHeroJob()); }
    i64 experience() const override;
    void showEffects(int warriorsEffectId) override;
};

}
