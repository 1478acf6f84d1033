#include <gmock/gmock.h>

#include <cstdlib>

#ifdef __SANITIZE_ADDRESS__
// What a graphics driver keeps in its own variables would count as leaked once the driver is unloaded.
extern "C" int dlclose(void*) { return 0; }
// The font finder loses a few bytes each time it reads its own configuration.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig"; }
#endif

// Tests draw for real, but never open a window or sound an effect.
int main(int count, char** words) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    testing::InitGoogleMock(&count, words);
    return RUN_ALL_TESTS();
}
