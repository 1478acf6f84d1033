/*
 * Draws a button from two pictures and a caption, and runs the stored action when `tap` reports a
 * finished tap.
 */
#include "launcher/simplebutton.h"

#include "engine/display/AssetManager.h"

AtlasHandle launcherPicture(std::string_view name) {
    return AssetManager::getme().loadNow("launcher/" + std::string{name} + ".png");
}

// `this->normal` is the loaded picture, as the bare name would mean the parameter.
simplebutton::simplebutton(std::string_view normal, std::string_view pressed)
    : normal(launcherPicture(normal)), pressed(launcherPicture(pressed)), ground(this->normal.texture()) {
    useHandCursor = true;
    tap.steady = false; // the finger may move within the button
    caption.touchable = false;
    caption.setFormat({.size = 25, .colour = Colour{0xFFFF99}});
    caption.setOutline(Q8Filter::Q8buttonFilterARR);
    caption.setSize(ground.width(), ground.height());
    addChild(ground);
    addChild(caption);
}

void simplebutton::onTouch(const Touch& touch) {
    const Tap::Change change = tap.see(touch, *this, false);
    // A change other than a press, such as a tap, brings the normal picture back before the action
    // runs.
    if (change != Tap::none) ground.setTexture((change == Tap::pressed ? pressed : normal).texture());
    // An action must have been set by now, as an empty function would throw.
    if (change == Tap::tapped) action();
}
