#pragma once

#include "ui/equipment/forge/ChensPanel.h"
#include "ui/equipment/forge/SoulStonePanel.h"
#include "ui/equipment/forge/StrenPanel.h"
#include "ui/equipment/forge/forgeRules.h"
#include "ui/widgets/HintBadges.h"
#include "ui/widgets/TabColumn.h"

namespace equipment {

// The forge: three pages that share one board of equipment positions.
// The wish "godequipment" hides the tabs, unless its argument is "tabs".
class EquipDialog final : public Q8Dialog {
public:
    EquipDialog();
    static void install(); // registers this dialog and `SoulChainTip`

private:
    void onWish(const Wish&) override;
    void onShow() override;
    void landOnHint() override;

    std::vector<TabColumn::Tab> tabsInLayout();
    bool press(int button); // false if the layout lacks that tab, or it is locked
    bool isOpen(int button);
    void setUpPage();

    void openOnSoulStones() { open({.page = "soulstones"}); }
    void openOnLegends() { open({.page = "godequipment", .argument = "tabs"}); }
    void openOnStrengthening() { open({.page = "strengthen"}); }
    void openOnSecondTab();

    Q8Tab& tabs = get<Q8Tab>(1);
    TabColumn column{*this, tabs, {.gates = hud::GateBase::forge, .list = 3, .hints = "dz", .tabs = tabsInLayout()}};
    HintBadges sideBadges{*this, "dz", {{16, "jsqh"}, {17, "yxqh"}, {155, "jshs"}, {156, "yxhs"}}};

    ForgeBoard board{*this};
    StrenPanel strengthening{*this, board};
    SoulStonePanel soulStones{*this, board};
    ChensPanel legends{*this, board};
    Pages pages{tabs, {{strengthenTab, strengthening}, {soulStoneTab, soulStones}, {legendTab, legends}}};
};

}
