/*
 * Turns the touch of one finger into a direction and a step for the game to poll. The touch's
 * beginning moves the pad under the finger, its moves go through `pull`, and its end goes through
 * `letGo`, which returns the pad to `home`. Until then no other finger can take the pad over.
 */
#include "engine/component/Q8JoyStick.h"

#include <numbers>

namespace {

constexpr int resting = 0, lit = 2; // states of the knob's skin

// Counts eighths of a turn clockwise from up; y grows downwards, hence the minus. A pull to the
// left gives -2, which the added 8 turns into 6.
int directionOf(Point offset) {
    const float eighths = std::atan2(offset.x, -offset.y) / (std::numbers::pi_v<float> / 4);
    return (int(std::lround(eighths)) + 8) % 8;
}

}

Q8JoyStick::Q8JoyStick() {
    touchGroup = true;
    Container::addChild(knob);
    knob.setLocation(centred);
    listen(knob.resized, [this] { knob.autolocation(); }); // the knob takes the size of its picture
}

void Q8JoyStick::read(const LayoutItem& keys) {
    Q8Component::read(keys);
    setJoyBtnImage(keys.text("joybtnimage"), keys.text("joybtnimageidx"));
}

void Q8JoyStick::setPosition(float x, float y) {
    const Point underFinger = position();
    Q8Component::setPosition(x, y);
    home = position();
    // A held pad stays under the finger and only `home` changes. This goes through `Container`, as
    // the override would overwrite `home`.
    if (held()) Container::setPosition(underFinger.x, underFinger.y);
}

DisplayObject* Q8JoyStick::hitOwn(Point own) {
    return hitRect && hitRect->contains(own - middle()) ? this : Q8Component::hitOwn(own);
}

void Q8JoyStick::onTouch(const Touch& touch) {
    if (touch.phase == Touch::hover || touch.phase == Touch::left) {
        knob.setShowBgType(held() || touch.phase == Touch::hover ? lit : resting);
    } else if (touch.phase == Touch::began) {
        if (held() || !enabled()) return;
        finger = touch.id;
        const Point corner = touch.in(*parent()) - middle();
        Container::setPosition(corner.x, corner.y);
        knob.setShowBgType(lit);
    } else if (touch.id == finger) {
        if (touch.phase == Touch::moved) pull(touch.in(*this) - middle());
        else letGo();
    }
}

void Q8JoyStick::pull(Point offset) {
    const float radius = std::trunc(width() / 2), distance = std::hypot(offset.x, offset.y);
    // At distance 0 there is no angle, so the last direction stays. With a radius of 100, the step
    // changes at 20 and at 50.
    if (distance > 0) direction = directionOf(offset);
    step = distance < radius / 5 ? 0 : distance < radius / 2 ? 1 : 2;
    if (distance > radius) offset = offset * (radius / distance);
    knob.setPosition(middle() + offset - Point{knob.width(), knob.height()} * 0.5f);
}

void Q8JoyStick::letGo() {
    finger.reset();
    direction = -1;
    step = 0;
    Container::setPosition(home.x, home.y);
    knob.setShowBgType(resting);
    knob.autolocation();
}
