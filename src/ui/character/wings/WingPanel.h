#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "game/hud/GameData.h"
#include "game/items/ItemStore.h"
#include "game/shops/PendingPurchases.h"
#include "ui/character/wings/FeatherExchange.h"
#include "ui/character/wings/wingRules.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/LevelUpEffect.h"
#include "ui/widgets/WingView.h"

namespace character {

// The wings tab: the player activates his wing and feeds it with feathers. The page can buy missing feathers.
class WingPanel final : public Page {
public:
    explicit WingPanel(Q8Dialog& frame);

private:
    void onShow() override { redraw.now(); }
    void placeFeatherCell();
    void wireSources();

    void takeFeather(const Json&);
    void takeExchange(const Json& costs) { exchange.SetWingExchange(costs); }

    void refreshWing();
    void showGrowth(const WingStanding&);
    void refreshItems();

    bool isAtLastLevel() const;
    void cultivateWing();
    void autoCultivate();
    void refreshCulti(int arrivedItem);

    const items::stItem* wornWing() const { return store.getEquipByWearPos(items::EQUIP_WING); }
    int feather() const { return data.featherId.value_or(plainFeather); }

    items::ItemStore& store = items::ItemStore::getme();
    hud::GameData& data = hud::GameData::getme();
    shops::PendingPurchases& purchases = shops::PendingPurchases::getme();
    std::optional<int> feathersPerStep;

    WingView view;
    Q8Button& cultivate = get<Q8Button>(437);
    FirstAnswer food{cultivate};
    Digits gain{get<Q8Panel>(872), {.pattern = "afpnumg%s_1", .pitch = 20}};
    LevelUpEffect levelUp{get<Q8Animation>(655)};
    const std::array<Q8Animation*, 3> sourceHints{&get<Q8Animation>(713), &get<Q8Animation>(830), &get<Q8Animation>(868)};
    itembox featherCell{get<Q8Panel>(433), items::TYPE_SHOW, true};
    Q8Label featherCount;
    FeatherExchange exchange{frame};

    Redraw redraw{*this, [this] {
                      if (!isShown()) return;
                      refreshWing();
                      refreshItems();
                  }};
};

}
