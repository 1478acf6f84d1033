#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Q8Label.h"

namespace events {

// Counts down an event's time left in one or more labels. Each label's text in the layout needs a "%s" for the time.
class EventClock {
public:
    EventClock(const Scope& owner, std::initializer_list<Q8Label*> labels);
    void start(int seconds);

private:
    void write(const std::string& time) const;
    void writeEnd() const;

    const std::vector<Q8Label*> labels;
    Countdown countdown;
};

}
