#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/Container.h"
#include "engine/display/Image.h"
#include "engine/display/TextField.h"

// The busy box of the launcher and the game. While it exists, it shows in the middle of the stage, above everything else, what the player
// is waiting for.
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
