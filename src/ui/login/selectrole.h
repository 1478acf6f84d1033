#pragma once

#include "engine/component/Rows.h"
#include "game/login/LoginFlow.h"
#include "ui/login/HeroPreview.h"
#include "ui/login/SlidingScreen.h"

namespace login {

// Call it after a login. Shows the account's characters, or the creation screen if there are none.
void showRoleScreen();

// The player selects one of the account's characters and enters the game with it.
class selectrole final : public SlidingScreen, public One<selectrole> {
public:
    selectrole();
    bool back() override;

private:
    struct rolepanel : Row {
        using Row::Row;
        Q8Panel& frame = get<Q8Panel>(5);
        Q8Panel& plate = get<Q8Panel>(6);

        void setInfo(const stSelectPlayerInfo&);
        void setSelected(bool);
    };

    void listRoles();
    void buildSlots();
    void clearSlots();
    void setSelect(std::size_t slot);
    void EnterGame();
    void openCreation();

    LoginFlow& flow = LoginFlow::getme();
    Q8Panel& rolePattern = get<Q8Panel>(4);
    Q8Panel& emptyPattern = get<Q8Panel>(2);
    Rows<rolepanel> roleSlots{*this, rolePattern};
    Rows<> emptySlots{*this, emptyPattern};
    HeroPreview hero{HeroPreview::Screen::selection, get<Q8Panel>(12), get<Q8Animation>(13), get<Q8Animation>(14), find(18)};
    std::size_t selected = 0;
};

}
