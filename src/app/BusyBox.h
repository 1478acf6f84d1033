#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/Container.h"
#include "engine/display/Image.h"
#include "engine/display/TextField.h"

// Tells in the middle of the stage, above all else and for as long as it lives, what the player is waiting for.
class BusyBox final : public Container {
public:
    BusyBox();

    void setMessage(std::string_view words) { message.setText(std::string{words}); }

private:
    void showFrame(int count);

    Box ground;
    Image wheel;
    TextField message;
    std::vector<AtlasHandle> frames;
    Scope scope;
};
