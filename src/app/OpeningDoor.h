#pragma once

#include "engine/display/Image.h"
#include "engine/runtime/Scope.h"

// While the game loads, shows a door that opens in front of the login screen. Shows nothing if its pictures are missing.
class OpeningDoor {
public:
    OpeningDoor();
    static void prepare(); // call it before packs load, or the sound comes too late
    static constexpr Milliseconds pictureTime{25}, openingTime{6 * pictureTime};

private:
    void show(std::size_t number);

    std::vector<TextureRef> pictures;
    Image shown;
    Scope scope;
};
