/*
 * Clears `due` before acting, so `act` may start the count again.
 */
#include "ui/widgets/ActingCount.h"

void ActingCount::start(int seconds) {
    write(seconds);
    due = true;
    // At least one second is counted, so `start(0)` never acts before it returns.
    countdown.start(std::max(seconds, 1), [this](int left) {
        write(left);
        if (left > 0) return;
        due = false;
        act();
    });
}

void ActingCount::stop() {
    countdown.stop();
    due = false;
}
