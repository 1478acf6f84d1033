#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "game/hud/GameData.h"
#include "game/items/ItemStore.h"
#include "ui/equipment/forge/ForgeBoard.h"
#include "ui/widgets/Digits.h"

namespace equipment {

// A page of the forge. It has the board while it shows, and keeps its own position on it.
class ForgePage : public Page {
public:
    void setUp(); // whenever its tab is chosen, also when that shows already
    int curPos() const { return position; }

protected:
    struct Controls {
        int sheet, powerFrame, powerHolder;
    };
    ForgePage(Q8Dialog& frame, const PageRules&, ForgeBoard&, Controls);

    virtual void clearOperation() {} // ends what is under way for the selection
    virtual void askServer() = 0;    // for the selection's costs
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

// A page that serves the player or its hero, by two buttons. The hero's side is offered without a hero too.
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
