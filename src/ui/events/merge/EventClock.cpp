/*
 * Writes the same countdown into several labels and replaces it with "已结束" at the end.
 */
#include "ui/events/merge/EventClock.h"

#include "engine/config/TimerFormat.h"

namespace events {

EventClock::EventClock(const Scope& owner, std::initializer_list<Q8Label*> labels) : labels(labels), countdown(owner) {
    write("");
}

void EventClock::start(int seconds) {
    write(TimerFormat::FormatTimer(seconds, 0));
    // The countdown gets at least one second, so a start at 0 shows zero time briefly and still
    // reaches `writeEnd`.
    countdown.start(std::max(seconds, 1), [this](int left) {
        if (left > 0) write(TimerFormat::FormatTimer(left, 0));
        else writeEnd();
    });
}

void EventClock::write(const std::string& time) const {
    for (Q8Label* label : labels) label->formatText(time);
}

void EventClock::writeEnd() const {
    for (Q8Label* label : labels) label->setText("已结束");
}

}
