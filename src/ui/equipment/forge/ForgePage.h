#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "game/hud/GameData.h"
#include "game/items/ItemStore.h"
#include "ui/equipment/forge/ForgeBoard.h"
#include "ui/widgets/Digits.h"

namespace equipment {

// A page of the forge. While visible it contains the board. Each page remembers its own selected position.
class ForgePage : public Page {
public:
    void setUp(); // called when its tab is pressed, even if it already shows
    int curPos() const { return position; }

protected:
    struct Controls {
        int sheet, powerFrame, powerHolder;
    };
    ForgePage(Q8Dialog& frame, const PageRules&, ForgeBoard&, Controls);

    virtual void clearOperation() {} // stops what was started for the selected position
    virtual void askServer() = 0;    // requests the selected position's costs
    virtual void draw() = 0;
    void onHide() override { clearOperation(); }

    void select(int position);
    void onSelectionChanged();

    items::ItemStore& store = items::ItemStore::getme();
    ForgeBoard& board;
    Q8TouchSheet& sheet;
    Digits totalPower;
    Redraw redraw{*this, [this] {
                      if (isShown()) draw();
                  }};

private:
    int position = items::EQUIP_WEAPONS;
};

// A page for the player's or the hero's equipment. Two buttons switch between them, even if there is no hero.
class SidedForgePage : public ForgePage {
protected:
    struct SideButtons {
        int player, hero;
    };
    SidedForgePage(Q8Dialog& frame, const PageRules&, ForgeBoard&, Controls, SideButtons);

    int wearerType() const { return type; } // 0 for the player and 1 for its hero, as the requests have it
    bool isMain() const { return type == 0; }
    const hud::EquipLevels& levels() const { return hud::GameData::getme().levels(type); }
    void showPositionPicture(int panel);
    bool hasTurned(); // whether the selection is another one than at the last call

private:
    void switchSide(int wanted);
    void markSide();

    const SideButtons sides;
    int type = 0;
    std::pair<int, int> lastSelection{};
};

}
