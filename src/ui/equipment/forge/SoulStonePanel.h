/*
 * Adds the soul stones to the selection flow of SidedForgePage, which calls clearOperation(),
 * askServer() and draw(). Levels stay in the game data; the page itself keeps the upgrade order,
 * the last known need of experience and the total from which it last raised a stone.
 */
#pragma once

#include "engine/component/Q8CheckBox.h"
#include "game/script/Ordered.h"
#include "ui/equipment/forge/ForgePage.h"
#include "ui/widgets/Drawer.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/InnerPanel.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/QuickOffer.h"

namespace equipment {

// Upgrades the six soul stones of each equipment position, in a configured order. The player must activate a position first.
class SoulStonePanel final : public SidedForgePage {
public:
    SoulStonePanel(Q8Dialog& frame, ForgeBoard&);

private:
    // Ties a shop item to its panel, which appears if `controls` can show the item for ingots.
    struct Offer {
        int itemId;
        Q8Panel& panel;
        QuickOffer controls;
    };

    // The base class calls this on a new selection and on hiding, so the popup does not outlast
    // the position it was opened for.
    void clearOperation() override { popup.hide(); }
    void askServer() override;
    void draw() override;
    void showBoard();
    void showStones();
    void showLine(int step);
    void showChainCount();
    void showOffers();
    bool showActivationTerms(); // false if the terms are unknown

    void takeExperience(const Json&);
    void upgrade();
    void activate(int payKind);

    int job() const;
    int curSubPos() const;
    int stepLevel(int step) const { return levels().getSoulStoneSubPosLvl(curPos(), step); }
    // The player and his hero activate a position separately, each with his own flag.
    bool isActive(const hud::GameData::SoulOpenLvls& terms) const { return (isMain() ? terms.pActive : terms.hActive) != 0; }

    Q8Button& upgradeButton = get<Q8Button>(184);
    // Refers to `upgradeButton`, so it must be declared after it.
    FirstAnswer price{upgradeButton};
    LastAnswer priceTold;
    Q8CheckBox& option = get<Q8CheckBox>(705);
    InnerPanel popup{*this, 650, {666}};
    Q8Panel& marker = get<Q8Panel>(548);
    Drawer quickBuy{get<Q8Panel>(157), get<Q8Panel>(300), {.open = {1, 284}, .closed = {1, 634}, .closing = 250ms}};
    Offer offers[3]{{210, get<Q8Panel>(302), {frame, {.cell = 303, .name = 304, .price = 306, .buy = 307, .plainName = true}}},
                    {211, get<Q8Panel>(308), {frame, {.cell = 309, .name = 310, .price = 312, .buy = 313, .plainName = true}}},
                    {212, get<Q8Panel>(314), {frame, {.cell = 315, .name = 316, .price = 318, .buy = 319, .plainName = true}}}};

    const std::vector<int> upgradeOrder;
    i64 neededExperience = 0;
    Ordered<int> raisedFrom; // the total of all levels at the last upgrade
};

}
