/*
 * Ties the pages of the heroes' window to its tabs, its column of buttons and the server.
 * Selecting a tab asks the server for that page's data, except on the hero page, which has no
 * request here. If the current hero changes while the window is visible, the selected tab asks
 * again, because its data belonged to the previous hero.
 */
#pragma once

#include "game/hero/Heroes.h"
#include "ui/hero/meridians/PulsePanel.h"
#include "ui/hero/rebirth/HeroRebirthDialog.h"
#include "ui/hero/sheet/HeroPage.h"
#include "ui/hero/sheet/HeroSwitch.h"
#include "ui/hero/sheet/SoulImprint.h"
#include "ui/hero/talents/HeroTalentDialog.h"
#include "ui/hero/wings/HeroWingPanel.h"
#include "ui/widgets/TabColumn.h"

namespace hero {

// The window of the player's heroes. README.md lists its pages.
class HeroDialog final : public Q8Dialog, public One<HeroDialog> {
public:
    HeroDialog();

private:
    // The order counts: the server's code less 200 is added to `meridiansTab`, so 202 gives
    // `rebirthTab`. The names of the opened pages follow the same order.
    enum Tab { heroTab, meridiansTab, wingsTab, rebirthTab, talentsTab };
    enum Button { heroButton = 2, meridiansButton = 4, wingsButton = 6, rebirthButton = 8, talentsButton = 10 };

    void onWish(const Wish&) override;
    void onShow() override;
    void landOnHint() override;
    void onClose() override;

    void onTabPressed(int tab);
    void requestPage(int tab);
    void layOutTabs();
    void judgeTappedTalents();
    void openForServer(const ScriptMsg&);

    MainPlayer& player = MainPlayer::getme();
    Q8Tab& tabs = get<Q8Tab>(1);
    TabColumn column{
        *this,
        tabs,
        {.gates = hud::GateBase::hero,
         .list = 4,
         .hints = "hero",
         .tabs = {{heroButton, "yx"}, {meridiansButton, "jm"}, {wingsButton, "gy"}, {rebirthButton, "zs"}, {talentsButton, "tf"}},
         .homeOnly = true,
         .asksHero = true}};
    // True only while the column moves to a hinted tab, so that landing on the wings doesn't start
    // their guide.
    bool isLandingOnHint = false;

    // The first tab's pages
    HeroPage sheet{*this};
    HeroSwitch heroSwitch{*this};
    SoulImprint imprint{*this};

    // The other tabs
    PulsePanel meridians{*this};
    HeroWingPanel wings{*this};
    HeroRebirthDialog rebirth{*this};
    HeroTalentDialog talents{*this};

    Pages pages{tabs,
                {{heroButton, sheet},
                 {meridiansButton, meridians},
                 {wingsButton, wings},
                 {rebirthButton, rebirth},
                 {talentsButton, talents}}};
};

}
