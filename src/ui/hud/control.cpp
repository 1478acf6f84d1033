#include "ui/hud/control.h"

#include "engine/display/Stage.h"
#include "game/creatures/PlayerController.h"

namespace hud {

namespace {
constexpr float restingAlpha = 0.65f;
}

control::control() : Q8Dialog("control") {
    setSize(Stage::getme().StageWidth, Stage::getme().StageHeight);
    listen(joystick.touched, [this](const Touch&) { steer(); }); // at the touch, so that this frame shows the step
}

void control::steer() const {
    PlayerController* controller = PlayerController::live();
    if (!controller) return;
    joystick.Step() > 0 ? controller->joystick(joystick.Direction()) : controller->joystickReleased();
}

void control::update() { joystick.setAlpha(joystick.held() ? 1 : restingAlpha); }

}
