#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/Image.h"

// The door that opens while the game loads. As long as this lives, it hides all but alert boxes; without its pictures there is none.
class OpeningDoor {
public:
    OpeningDoor(); // has them fetched

    void open(); // by itself, picture after picture
    static constexpr Milliseconds pictureTime{25}, openingTime{6 * pictureTime};

private:
    void show(const AtlasHandle& picture);

    std::vector<AtlasHandle> pictures;
    Image shown;
    Scope scope;
};
