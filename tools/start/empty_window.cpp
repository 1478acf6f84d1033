// A window with a graphics context, cleared and shown once.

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
