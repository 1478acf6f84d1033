#pragma once

#include "ui/hud/frame/parts.h"

namespace hud {

// The button that shows whom the player may attack, and the menu of those modes.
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
