#include "engine/component/Countdown.h"

void Countdown::start(int seconds, std::function<void(int)> tell) {
    stop();
    told = std::max(seconds, 0);
    if (told == 0) return;
    // Counts towards an end time, so that slow frames or a sleeping phone don't make it late.
    const Milliseconds end = Clock::getme().now() + std::chrono::seconds{seconds};
    timer = owner.everyFrame([this, end, tell = std::move(tell)] {
        const int now = std::max(0, int(std::chrono::ceil<std::chrono::seconds>(end - Clock::getme().now()).count()));
        if (std::exchange(told, now) == now) return;
        if (now == 0) stop();
        tell(now);
    });
}
