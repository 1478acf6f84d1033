#include "ui/instances/valley/Bobbing.h"

namespace instances {

// The pointer moves by one point each 20 ms: first 7 points down, then 8 up and 8 down in turns.
void Bobbing::start() {
    constexpr int lowest = 7, swing = 8;
    stop();
    timer = pointer.everyFrame([this, began = Clock::getme().now()] {
        const int step = int((Clock::getme().now() - began) / 20ms % (2 * swing));
        pointer.setY(restY + float(lowest - std::abs(step - lowest)));
    });
}

void Bobbing::stop() {
    timer.stop();
    pointer.setY(restY);
}

}
