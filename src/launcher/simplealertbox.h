/*
 * Declares the box that `alert` fills and the two fades show and hide. Its size is that of the
 * ground picture, and its parts are members, so they live as long as the box.
 */
#pragma once

#include "engine/display/Tweens.h"
#include "launcher/simplebutton.h"

// A question with the buttons OK and Cancel.
class simplealertbox final : public Container {
public:
    simplealertbox();

    void alert(const std::string& words, std::function<void()> onOK, std::function<void()> onCancle);
    void fadein(); // a new box is visible without it
    void fadeout();

    float width() const override { return ground.width(); }
    float height() const override { return ground.height(); }
    std::string_view message() const { return words.text(); }

private:
    void answer(const std::function<void()>&);

    // Must stay above `ground`, which takes its texture from it: members are built in the order of
    // their declaration.
    AtlasHandle picture = launcherPicture("alertbg");
    Image ground{picture.texture()};
    simplebutton ok{"alert_btn_1", "alert_btn_21"}, cancel{"alert_btn_1", "alert_btn_21"};
    TextField words;
    std::function<void()> onOK, onCancle;
    // Set by the first tap and cleared by the next `alert`.
    bool answered = false;
    Scope scope;
    Tween fadingIn, fadingOut;
};
