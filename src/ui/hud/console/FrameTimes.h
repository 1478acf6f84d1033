#pragma once

#include "engine/component/Page.h"
#include "game/creatures/stMotionInfo.h"

namespace hud {

// Edits how long each picture of the players' attack and spell animations is shown. The changes aren't saved.
class FrameTimes final : public Page {
public:
    explicit FrameTimes(Q8Dialog& frame);

private:
    void apply(MotionTiming stMotionInfo::*motion, int firstInput);
    void reset();
    void fill();
};

}
