#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/Container.h"
#include "engine/display/Image.h"

#include <array>

// The file of a background picture. The package of a distribution channel may contain another one, next to the folder `assets`.
std::string backgroundPath(const std::string& name);

// A picture that fills the stage for as long as this lives: behind the login screens, or behind the loading screen.
class Backdrop {
public:
    Backdrop(AtlasHandle picture, Container& layer); // a picture that is still loading appears when it is ready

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
