#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8JoyStick.h"
#include "ui/hud/HuntButton.h"

namespace hud {

// The HUD: it lies below all other dialogs for as long as the player is in the world.
class control final : public Q8Dialog, public One<control> {
public:
    control();

    void update() override;

private:
    void steer(const Touch&) const;

    Q8JoyStick& joystick = get<Q8JoyStick>(19);
    HuntButton hunt{*this};
};

}
