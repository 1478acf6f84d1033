#pragma once

#include "engine/component/Q8Component.h"

namespace instances {

// Moves a pointer up and down around the place that its layout gives it.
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
