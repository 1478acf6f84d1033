#include "ui/hud/control.h"

#include "engine/component/Q8UIManager.h"
#include "engine/display/Stage.h"
#include "game/creatures/PlayerController.h"
#include "game/script/LuaScript.h"

namespace hud {

namespace {
constexpr float restingAlpha = 0.65f;
}

control::control() : Q8Dialog("control") {
    setSize(Stage::getme().StageWidth, Stage::getme().StageHeight);
    listen(joystick.touched, [this](const Touch& touch) { steer(touch); }); // at the touch, so that this frame shows the step
    get<Q8Button>(17).onTap([] {
        if (openDialog("bag")) request("SuiShengShangDian");
    });
}

void control::steer(const Touch& touch) const {
    PlayerController* controller = PlayerController::live();
    if (!controller) return;
    if (touch.phase == Touch::began) controller->takeOver(PlayerController::TakeOver::joystick); // even if the stick rests
    if (joystick.Step() > 0) controller->joystick(joystick.Direction());
    else controller->joystickReleased();
}

void control::update() { joystick.setAlpha(joystick.held() ? 1 : restingAlpha); }

}
