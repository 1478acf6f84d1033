#pragma once

#include "engine/component/Q8Component.h"

namespace instances {

// Moves an arrow on the screen up and down, near its place in the layout.
class Bobbing {
public:
    explicit Bobbing(Q8Component& pointer) : pointer(pointer) {}

    void start();
    void stop();

private:
    Q8Component& pointer;
    const float restY = pointer.y();
    Timer timer;
};

}
