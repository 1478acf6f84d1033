#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Q8Dialog.h"

namespace instances {

// Counts down to the transfer into another boss home (a map with several bosses).
class BossSkip final : public Q8Dialog {
public:
    BossSkip();

private:
    void count(int seconds);
    void tick(int seconds);
    void write(int seconds);
    void transfer();

    Q8Label& line = get<Q8Label>(7);
    Countdown left{*this};
};

}
