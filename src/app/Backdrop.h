#pragma once

#include "display/AtlasHandle.h"
#include "display/Container.h"
#include "display/Image.h"

#include <array>

// A picture that fills the stage for as long as this lives: behind the login screens, or behind the loading screen.
class Backdrop {
public:
    Backdrop(std::string_view picture, Container& layer);

    void letCloudsDrift();

private:
    void showNextCloud();

    Container both;
    Image scenery, cloud;
    AtlasHandle sceneryAtlas;
    std::array<AtlasHandle, 10> clouds;
    std::size_t next = 0;
    Scope scope;
};
