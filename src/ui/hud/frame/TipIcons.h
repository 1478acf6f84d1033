#pragma once

#include "ui/hud/frame/parts.h"

namespace hud {

// The row of small icons that say that a request, a letter or an activity waits.
class TipIcons final : public HudPage {
public:
    explicit TipIcons(Q8Dialog& frame);

private:
    void rushButton();
    void showActivity();
};

}
