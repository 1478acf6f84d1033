/*
 * Swings an arrow in a triangle wave around its resting height.
 */
#include "ui/instances/valley/Bobbing.h"

namespace instances {

void Bobbing::start() {
    constexpr int lowest = 7, swing = 8;
    stop();
    timer = pointer.everyFrame([this, began = Clock::getme().now()] {
        const int step = int((Clock::getme().now() - began) / 20ms % (2 * swing));
        // Over 16 steps of 20 ms the offset goes from 0 up to 7 and back down to -1.
        pointer.setY(restY + float(lowest - std::abs(step - lowest)));
    });
}

void Bobbing::stop() {
    timer.stop();
    pointer.setY(restY);
}

}
