#pragma once

#include "engine/component/Q8Dialog.h"

namespace hud {

// The HUD: it lies behind all other dialogs for as long as the player is in the world. Its pages do all the work.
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
