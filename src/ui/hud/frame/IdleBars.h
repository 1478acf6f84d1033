#pragma once

#include "engine/component/Q8ProgressBar.h"
#include "engine/display/Tweens.h"
#include "ui/hud/frame/parts.h"
#include "ui/widgets/Digits.h"

namespace hud {

// The bars for the experience that the player gains in a safe zone: one for a worship, one for standing idle.
class IdleBars final : public HudPage {
public:
    explicit IdleBars(Q8Dialog& frame);

private:
    void onWorship(const Json&);
    void endWorship();
    void onIdling(const Json&);
    bool isSafe() const;

    Q8Panel &worshipPanel = get<Q8Panel>(616), &worshipBar = get<Q8Panel>(618);
    Digits worshipTotal{worshipPanel, {.pattern = "jyhqsz%s_1", .pitch = 22, .at = {202, 18}}};
    i64 worships = 0;
    Tween worship;

    Q8Panel idlePanel;
    Q8ProgressBar idleBar;
    Tween idling;
};

}
