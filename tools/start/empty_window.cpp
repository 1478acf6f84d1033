// Shows a cleared window once and ends. The benchmark `start` compares the game's start with it.

#include "engine/runtime/Client.h"
#include "engine/runtime/Window.h"

#include <GLES3/gl3.h>

#include <cstdlib>

int main() {
    const Client client; // the window asks it for the platform
    const auto window = Window::open("");
    glClear(GL_COLOR_BUFFER_BIT);
    window->show();
    glFinish();
    std::_Exit(0);
}
