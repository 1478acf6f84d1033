/*
 * Passes the stick's touches on to the player's controller and makes the stick opaque while it is
 * held.
 */
#include "ui/hud/frame/Joystick.h"

#include "game/creatures/PlayerController.h"

namespace hud {

namespace {
constexpr float restingAlpha = 0.65f;
}

Joystick::Joystick(Q8Dialog& frame) : HudPage(frame) {
    const Q8Panel& zone = get<Q8Panel>(275);
    stick.setPosition(45, -32);
    stick.setAlpha(restingAlpha);
    // The touch area has the zone's size, not the stick's, so a finger may come down beside the
    // stick.
    stick.hitRect = Rect{-stick.x() - stick.width() / 2, -stick.y() - stick.height() / 2, zone.width(), zone.height()};
    listen(stick.touched, [this](const Touch& touch) { steer(touch); });
    listen(frame.shownOrHidden, [this] { stick.setAlpha(restingAlpha); });
}

void Joystick::steer(const Touch& touch) {
    PlayerController& controller = PlayerController::getme();
    stick.setAlpha(stick.held() ? 1 : restingAlpha);
    if (touch.phase == Touch::began) controller.takeOver(PlayerController::TakeOver::joystick); // even before the stick moves
    // A stick held without any deflection counts as released, so the player isn't steered by a
    // direction of no length.
    if (stick.Step() > 0) controller.joystick(stick.Direction());
    else controller.joystickReleased();
}

}
