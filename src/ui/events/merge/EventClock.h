#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Q8Label.h"

namespace events {

// The time left of an event that follows a merge of servers, written into the layout texts of one or more labels.
class EventClock {
public:
    EventClock(const Scope& owner, std::initializer_list<Q8Label*> labels);
    void start(int seconds); // a time of 0 also shows for one second

private:
    void write(const std::string& time) const;
    void writeEnd() const;

    const std::vector<Q8Label*> labels;
    Countdown countdown;
};

}
