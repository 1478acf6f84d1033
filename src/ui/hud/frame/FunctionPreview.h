#pragma once

#include "ui/hud/frame/parts.h"
#include "ui/widgets/Digits.h"

namespace hud {

// Shows the feature that the player unlocks next, and how many more levels or rebirths it needs.
class FunctionPreview final : public HudPage {
public:
    explicit FunctionPreview(Q8Dialog& frame);

private:
    void show();

    Q8Panel& picture = get<Q8Panel>(290);
    Digits toGo{get<Q8Panel>(356), {.pattern = "main_openLevel%s_1", .pitch = 15}};
};

}
