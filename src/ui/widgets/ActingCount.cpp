#include "ui/widgets/ActingCount.h"

void ActingCount::start(int seconds) {
    write(seconds);
    countdown.start(std::max(seconds, 1), [this](int left) {
        write(left);
        if (left == 0) act();
    });
}
