#pragma once

#include "ui/hud/frame/parts.h"

namespace hud {

// The row of small icons for news that the player hasn't seen yet.
class TipIcons final : public HudPage {
public:
    explicit TipIcons(Q8Dialog& frame);

private:
    void rushButton();
    void showActivity();
};

}
