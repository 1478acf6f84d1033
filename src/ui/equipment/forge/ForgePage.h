#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "game/hud/GameData.h"
#include "game/items/ItemStore.h"
#include "ui/equipment/forge/ForgeBoard.h"
#include "ui/widgets/Digits.h"

namespace equipment {

// A page of the forge. It remembers its selected position.
class ForgePage : public Page {
public:
    void setUp(); // moves the board into this page, and updates both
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

// A page for the player's and the hero's equipment, with two buttons to switch between them.
class SidedForgePage : public ForgePage {
protected:
    struct SideButtons {
        int player, hero;
    };
    SidedForgePage(Q8Dialog& frame, const PageRules&, ForgeBoard&, Controls, SideButtons);

    int wearerType() const { return type; } // as in the requests: 0 for the player, 1 for his hero
    bool isMain() const { return type == 0; }
    const hud::EquipLevels& levels() const { return hud::GameData::getme().levels(type); }
    void showPositionPicture(int panel);
    bool hasTurned(); // whether the selection has changed since the previous call

private:
    void switchSide(int wanted);
    void markSide();

    const SideButtons sides;
    int type = 0;
    std::pair<int, int> lastSelection{};
};

}
