#include "failTest.h"

#include <gmock/gmock.h>

#include <cstdlib>

// Tests really draw, but open no window and play no sound.
int main(int count, char** words) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    failTest = [](const std::string& why) { ADD_FAILURE() << why; };
    testing::InitGoogleMock(&count, words);
    return RUN_ALL_TESTS();
}
