#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/Image.h"
#include "engine/display/TextField.h"
#include "engine/display/Touches.h"

// Returns a picture of the folder launcher/, which no update changes.
AtlasHandle launcherPicture(std::string_view name);

// A button for the launcher, which runs before layouts and controls can be used.
class simplebutton final : public Container {
public:
    simplebutton(std::string_view normal, std::string_view pressed);

    void Caption(std::string words) { caption.setText(std::move(words)); }
    void AddActionFunction(std::function<void()> func) { action = std::move(func); }

    float width() const override { return ground.width(); }
    void onTouch(const Touch&) override;

private:
    AtlasHandle normal, pressed;
    Image ground;
    TextField caption;
    Tap tap;
    std::function<void()> action;
};
