#pragma once

#include "engine/display/Image.h"
#include "engine/runtime/Scope.h"

// Shows a door that opens while the game loads. While this exists, it covers all but alert boxes. If its pictures are missing, no door shows.
class OpeningDoor {
public:
    OpeningDoor();         // starts the sound and the pictures
    static void prepare(); // call it before packs load, or the sound comes too late
    static constexpr Milliseconds pictureTime{25}, openingTime{6 * pictureTime};

private:
    void show(std::size_t number);

    std::vector<TextureRef> pictures;
    Image shown;
    Scope scope;
};
