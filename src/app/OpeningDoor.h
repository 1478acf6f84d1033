#pragma once

#include "engine/display/Image.h"

// The door that opens while the game loads. As long as this lives, it hides all but alert boxes; without its pictures there is none.
class OpeningDoor {
public:
    OpeningDoor();         // opens by itself, picture after picture
    static void prepare(); // before the packs, behind which its sound would come too late
    static constexpr Milliseconds pictureTime{25}, openingTime{6 * pictureTime};

private:
    void show(std::size_t number);

    std::vector<TextureRef> pictures;
    Image shown;
    Scope scope;
};
