#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/Container.h"
#include "engine/display/Image.h"
#include "engine/display/TextField.h"

// A box with a turning wheel and a message. While it exists, it is shown in the middle of the screen.
class nativeAnimation final : public Container {
public:
    nativeAnimation();

    void setMessage(std::string_view words) { message.setText(std::string{words}); }

private:
    void showFrame(int count);

    Box ground;
    Image wheel;
    TextField message;
    std::vector<AtlasHandle> frames;
    Scope scope;
};
