#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/Container.h"
#include "engine/display/Image.h"

#include <array>

// The path of a background picture. An app shop's package may contain its own.
std::string backgroundPath(const std::string& name);

// Fills the stage with a picture while this object exists, behind the login screens or the loading screen.
class Backdrop {
public:
    Backdrop(AtlasHandle picture, Container& layer);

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
