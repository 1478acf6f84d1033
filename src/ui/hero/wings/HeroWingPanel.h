/*
 * Declares the tab that displays and advances the shared hero wing. Its state is the last cost
 * received, the tier on view and the repetition of steps. Drawing is left to WingView, and signals
 * reach it through `redraw`.
 */
#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "game/hud/GameData.h"
#include "game/items/ItemStore.h"
#include "ui/hero/Repeat.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/LevelUpEffect.h"
#include "ui/widgets/WingView.h"

namespace hero {

// The wings tab. All heroes share one wing, worn at EQUIP_HERO_WING.
class HeroWingPanel final : public Page {
public:
    explicit HeroWingPanel(Q8Dialog& frame);

private:
    // Draws at once, because changes that came while the tab was hidden were skipped by `redraw`.
    void onShow() override { redraw.now(); }
    void onHide() override { stopCultivating(); }

    void takeCost(const Fields<'+'>&);
    void refreshWing();
    void refreshCost();
    void followLink();

    void cultivateWing();
    bool mayCultivate();
    void requestStep();
    void stopCultivating() { repeat.stop(); }

    const items::stItem* wornWing() const { return store.getEquipByWearPos(items::EQUIP_HERO_WING); }

    items::ItemStore& store = items::ItemStore::getme();
    hud::GameData& data = hud::GameData::getme();
    i64 goldCost = 0;
    // Empty until a wing has been drawn, and again when none is worn.
    std::optional<int> shownTier;

    WingView view;
    // Must stay above `price` and `repeat`, which are initialised with this button in the order of
    // declaration.
    Q8Button& cultivate = get<Q8Button>(184);
    FirstAnswer price{cultivate};
    Q8Component& link = get<Q8Component>(562);
    Q8Animation& shortGlow = get<Q8Animation>(576);
    LevelUpEffect tierUp{get<Q8Animation>(548)};
    Repeat repeat;
    Redraw redraw{*this, [this] {
                      if (isShown()) refreshWing();
                  }};
};

}
