#include "ui/events/merge/EventClock.h"

#include "engine/config/TimerFormat.h"

namespace events {

void EventClock::start(int seconds) {
    write(seconds);
    countdown.start(std::max(seconds, 1), [this](int left) {
        if (left > 0) write(left);
        else writeEnd();
    });
}

void EventClock::write(int seconds) const {
    for (Q8Label* label : labels) label->formatText(TimerFormat::FormatTimer(seconds, 0));
}

void EventClock::writeEnd() const {
    for (Q8Label* label : labels) label->setText("已结束");
}

}
