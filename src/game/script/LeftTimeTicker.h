#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Ink.h"
#include "engine/component/Q8Label.h"
#include "engine/config/TimerFormat.h"

// A countdown that writes itself into a label, and ends with it.
class LeftTimeTicker {
public:
    struct Style {
        std::string prefix, finishedText, suffix; // the finished text takes the place of all the rest
        std::string_view format = TimerFormat::FORMAT_HMS_COLON;
        Ink running = red, finished = green; // the former only with `isFormat`
        bool isFormat = false;               // through the label's own pattern
        bool isIncreased = false;            // counts up, and never ends by itself
        bool isNeedLabelhide = false;        // any end hides the label
        bool finishInvisible = false;        // reaching zero does
    };
    LeftTimeTicker(Q8Label& label, Style style, std::function<void()> onFinished = {})
        : label(label), style(std::move(style)), onFinished(std::move(onFinished)) {}

    void start(int seconds); // shows the label and writes at once; with nothing left it ends at once, and the label stays
    void stop();             // an early end
    int leftTime() const { return seconds; }

    void setPrefix(std::string text) { style.prefix = std::move(text); }
    void setTickFunction(std::function<void()> each) { onTick = std::move(each); }
    void setExternimatedFunc(std::function<void()> last) { onFinished = std::move(last); }

private:
    void tick(int now);
    void finish(bool hide);
    void conclude(bool hide);
    std::string runningText() const;
    void write(const std::string&);

    Q8Label& label;
    Style style;
    std::function<void()> onFinished, onTick;
    Countdown countdown{label};
    int seconds = 0;
};
