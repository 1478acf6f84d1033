#pragma once

#include "ui/hud/frame/parts.h"

namespace hud {

// The menu that chooses whom the player may attack, and the button that shows the choice.
class PkMenu final : public HudPage {
public:
    explicit PkMenu(Q8Dialog& frame);

private:
    void showMode();
    void showBinding();
    void toggle();

    Q8Button& button = get<Q8Button>(163);
    Q8Panel& menu = get<Q8Panel>(162);
};

}
