#pragma once

#include "engine/component/Q8JoyStick.h"
#include "ui/hud/frame/parts.h"

namespace hud {

// The joystick that steers the player. It moves to a finger that touches its zone.
class Joystick final : public HudPage {
public:
    explicit Joystick(Q8Dialog& frame);

private:
    void steer(const Touch&);

    Q8JoyStick& stick = get<Q8JoyStick>(19);
};

}
