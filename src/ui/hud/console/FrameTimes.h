#pragma once

#include "engine/component/Page.h"
#include "game/creatures/stMotionInfo.h"

namespace hud {

// Edits how long each picture of the players' attack and spell animations is shown. The changes are lost when the client ends.
class FrameTimes final : public Page {
public:
    explicit FrameTimes(Q8Dialog& frame);

private:
    void apply(MotionTiming stMotionInfo::*motion, int firstInput);
    void reset();
    void fill();
};

}
