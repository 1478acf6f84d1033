/*
 * Declares the character window, which owns its tab strip, the column of tab buttons and the pages
 * behind them. `tabs` reports selections, `column` handles gates and hints, and `pages` ties each
 * page to a button. These members depend on one another through references, so their order of
 * declaration is also their order of construction.
 */
#pragma once

#include "engine/component/Page.h"
#include "ui/character/attributes/AttributePage.h"
#include "ui/character/fightsoul/FightSoulDialog.h"
#include "ui/character/internalforce/InternalDialog.h"
#include "ui/character/rebirth/RebirthDialog.h"
#include "ui/character/skills/QuickSlotPage.h"
#include "ui/character/skills/skillPanel.h"
#include "ui/character/wings/WingPanel.h"
#include "ui/widgets/TabColumn.h"

namespace character {

// The window of the player's character. It requests each tab's data from the server. README.md lists its pages.
class characterDialog final : public Q8Dialog, public One<characterDialog> {
public:
    characterDialog();

private:
    // The constructor registers `processTabIndex` for the whole range from `attributesTab` to
    // `fightSoulTab`, so a new tab has to lie between these two.
    enum Tab { attributesTab, skillsTab, internalForceTab, rebirthTab, wingsTab, fightSoulTab };
    enum Button {
        attributesButton = 3,
        skillsButton = 4,
        internalForceButton = 5,
        rebirthButton = 6,
        wingsButton = 405,
        fightSoulButton = 497
    };

    void onWish(const Wish&) override;
    void onShow() override;
    void landOnHint() override;
    void onClose() override;

    void processTabIndex(int tab);
    void checkFightSoulOpen();
    void askForInternalForceAgain();
    void openOnWings();
    void openOnInternalForce();
    void openOnRebirth();
    void openOnFightSoul();

    Q8Tab& tabs = get<Q8Tab>(1);
    // The wings come before internal force here, unlike in `Tab`. This is the order in which the
    // buttons stand in the column.
    TabColumn column{*this,
                     tabs,
                     {.gates = hud::GateBase::character,
                      .list = 5,
                      .hints = "juese",
                      .tabs = {{attributesButton, "js"},
                               {skillsButton, "jn"},
                               {wingsButton, "gy"},
                               {internalForceButton, "ng"},
                               {rebirthButton, "zs"},
                               {fightSoulButton, "zh"}},
                      .homeOnly = true}};

    AttributePage attributes{*this};

    skillPanel skills{*this};
    QuickSlotPage quickSlots{*this};

    InternalDialog internalForce{*this};

    RebirthDialog rebirth{*this};

    WingPanel wings{*this};

    FightSoulDialog fightSoul{*this};

    // This has to stay below the pages, since it refers to them. Skills and quick slots share one
    // button, so the button alone does not identify a page.
    Pages pages{tabs,
                {{attributesButton, attributes},
                 {skillsButton, skills},
                 {skillsButton, quickSlots},
                 {internalForceButton, internalForce},
                 {rebirthButton, rebirth},
                 {wingsButton, wings},
                 {fightSoulButton, fightSoul}}};
};

}
