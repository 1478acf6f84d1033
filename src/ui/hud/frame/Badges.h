#pragma once

#include "engine/component/Redraw.h"
#include "ui/hud/frame/parts.h"

namespace hud {

// The hint badges on the HUD's fixed buttons, and the mark of a full bag.
class Badges final : public HudPage {
public:
    explicit Badges(Q8Dialog& frame);

private:
    void show();

    Redraw redraw{*this, [this] { show(); }};
};

}
