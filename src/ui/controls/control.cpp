#include "ui/controls/control.h"

#include "display/Stage.h"

namespace {
constexpr float restingAlpha = 0.65f;
}

control::control() : Q8Dialog("control") { setSize(Stage::getme().StageWidth, Stage::getme().StageHeight); }

void control::update() { joystick.setAlpha(joystick.held() ? 1 : restingAlpha); }
