#pragma once

#include "engine/component/Q8Dialog.h"

namespace hud {

// The HUD, which lies behind all other dialogs while the player is in the world.
class control final : public Q8Dialog, public One<control> {
public:
    control();
    ~control() override;

private:
    void dressDecorations();

    struct Areas;
    std::unique_ptr<Areas> areas;
};

}
