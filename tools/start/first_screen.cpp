// Starts the game, and ends as soon as the login screen is drawn.

#include "app/Device.h"
#include "app/Morv_Main.h"
#include "app/onScreen.h"
#include "engine/display/Graphics.h"

#include <cstdlib>

int main(int count, char** words) {
    const Device device{LaunchOptions::parse({words + 1, words + count}), Device::window};
    Morv_Main::getme().launch();
    Morv_Main::getme().frame();
    Graphics::getme().finish();
    std::_Exit(dialogOnScreen("NewselectserverDialog") ? 0 : 1); // skips the destructors, which must not be timed
}
