#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8ProgressBar.h"
#include "engine/component/Redraw.h"
#include "game/hud/GameData.h"
#include "game/items/ItemStore.h"
#include "ui/character/wings/FeatherExchange.h"
#include "ui/character/wings/wingRules.h"
#include "ui/widgets/LevelUpEffect.h"
#include "ui/widgets/PropRows.h"
#include "ui/widgets/WingPreview.h"

namespace character {

// The wings tab: the player activates the wing and feeds it feathers, which the page may buy. The wing is the item worn at
// EQUIP_WING, and the rules are the server's.
class WingPanel final : public Page {
public:
    explicit WingPanel(Q8Dialog& frame);

private:
    void onShow() override { redraw.now(); }
    void placeFeatherCell();
    void wireSources();

    void takeFeather(const Json&);
    void takeExchange(const Json& costs) { exchange.SetWingExchange(costs); }
    void ignore() {}

    void refreshWing();
    void showGrowth(const WingStanding&);
    void refreshItems();

    bool isAtLastLevel() const;
    void cultivateWing();
    void autoCultivate();
    void refreshCulti(const items::stItem& arrived);

    const items::stItem* wornWing() const { return store.getEquipByWearPos(items::EQUIP_WING); }
    int feather() const { return data.featherId.value_or(plainFeather); }

    items::ItemStore& store = items::ItemStore::getme();
    hud::GameData& data = hud::GameData::getme();
    std::optional<int> feathersPerStep;
    bool isJustActivated = false;

    Q8Button& activate = get<Q8Button>(496);
    Q8Button& cultivate = get<Q8Button>(437);
    Q8ProgressBar& expBar = get<Q8ProgressBar>(428);
    Digits power{get<Q8Panel>(653), {.pattern = "fpNum%s_1", .pitch = 35, .at = {140, 4}}};
    Digits nextTierPower{get<Q8Panel>(654), {.pattern = "fpNum%s_1", .pitch = 35, .at = {140, 4}}};
    Digits gain{get<Q8Panel>(872), {.pattern = "afpnumg%s_1", .pitch = 20}};
    WingPreview preview{get<Q8Panel>(656), 30}, nextPreview{get<Q8Panel>(657), 30};
    PropRows properties{get<Q8Panel>(411), get<Q8Panel>(448), {.name = 450, .value = 451, .increase = 452, .marker = 453}};
    LevelUpEffect levelUp{get<Q8Animation>(655)};
    const std::array<Q8Animation*, 3> sourceHints{&get<Q8Animation>(713), &get<Q8Animation>(830), &get<Q8Animation>(868)};
    itembox featherCell{get<Q8Panel>(433), items::TYPE_RAPE, true};
    Q8Label featherCount;
    FeatherExchange exchange{frame};

    Redraw redraw{*this, [this] {
                      if (!isShown()) return;
                      refreshWing();
                      refreshItems();
                  }};
};

}
