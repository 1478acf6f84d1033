#pragma once

#include "ui/hud/frame/parts.h"

namespace hud {

// The row of small icons for requests, mails and activities that wait.
class TipIcons final : public HudPage {
public:
    explicit TipIcons(Q8Dialog& frame);

private:
    void rushButton();
    void showActivity();
};

}
