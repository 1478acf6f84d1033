/*
 * Declares the fight-soul page and the state it keeps between server messages. Positions count
 * from 1 and are used as map keys, in control IDs and in orders to the server. The controls are
 * references bound while the page is constructed, and the drawer, the cost guard and the digits
 * are built from them, so the order of the members matters.
 */
#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8Button.h"
#include "engine/component/Redraw.h"
#include "game/hud/GameData.h"
#include "ui/widgets/Digits.h"
#include "ui/widgets/Drawer.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/InnerPanel.h"

namespace character {

// The fight-soul tab, with a drawer that exchanges experience and gold for soul points.
class FightSoulDialog final : public Page {
public:
    explicit FightSoulDialog(Q8Dialog& frame);

private:
    struct Position {
        int level;
        i64 soulNeeded; // the price of its next upgrade if `fightsoul::isAdvanced`
    };

    void wireExchange();
    void wireHelp();
    void onShow() override;
    void onAllPositions(const Json&);
    void onOnePosition(const Json&);
    void takeTotal(const Json&, i64 soulHeld);

    void choose(int position);
    void upgrade();
    i64 soulNeeded() const;
    void exchange();
    bool mayExchange() const;

    void showTotal();
    void showSoul();
    void showPositions();
    void showChosenPosition();
    void showMarker(int position);
    void showFightSoulProp();
    void refreshExchangeExp();
    // The panels have every second ID, so positions 1, 2 and 3 are 522, 524 and 526. The ID after
    // each one is its label.
    Q8Panel& panelOf(int position) { return get<Q8Panel>(520 + 2 * position); }

    // This is shared by the whole game, so the total and the levels written here outlast the page.
    hud::GameData& data = hud::GameData::getme();
    std::map<int, Position> positions; // those that the server has sent
    int chosen = 1;
    i64 soul = 0, soulOfTotal = 0; // the player's soul points; `soulOfTotal`: an upgrade's price before the advanced stage
    // The price of an exchange in gold. It stays 0 until `onAllPositions` brings the terms.
    i64 exchangeGold = 0;

    Q8Button& upgradeButton = get<Q8Button>(518);
    Q8Button& exchangeButton = get<Q8Button>(502);
    FirstAnswer costs{upgradeButton, exchangeButton};
    Q8Label& levelBonus = get<Q8Label>(903);
    Q8Label& goldNeeded = get<Q8Label>(507);
    InnerPanel help{*this, 770};
    Q8Panel& drawerFrame = get<Q8Panel>(803);
    Q8Panel& drawerPanel = get<Q8Panel>(501);
    // Open, the panel's lower edge meets that of the frame; closed, the panel starts where the
    // frame ends. Frame and panel must be declared above, as their heights are read here.
    Drawer drawer{drawerFrame,
                  drawerPanel,
                  {.open = {0, drawerFrame.height() - drawerPanel.height()}, .closed = {0, drawerFrame.height()}}};
    Digits power{get<Q8Panel>(743), {.pattern = "ui_hero:fpNum%s_1", .pitch = 35, .align = DigitStyle::centred, .at = {0, 40}}};
    Redraw redrawBonus{*this, [this] { showFightSoulProp(); }};
    Redraw redrawExchange{*this, [this] { refreshExchangeExp(); }};
};

}
