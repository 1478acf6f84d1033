#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Ink.h"
#include "engine/component/Q8Label.h"
#include "engine/config/TimerFormat.h"

// A countdown that writes the remaining time into a label. It stops when the label ends.
class LeftTimeTicker {
public:
    struct Style {
        std::string prefix, finishedText, suffix; // at the end, finishedText replaces prefix, time and suffix
        std::string_view format = TimerFormat::FORMAT_HMS_COLON;
        Ink running = red, finished = green; // `running` applies only with `isFormat`
        bool isFormat = false;               // write through the label's formatText pattern
        bool isIncreased = false;            // count up, without end
        bool isNeedLabelhide = false;        // hide the label at zero and on `stop`
        bool finishInvisible = false;        // hide the label at zero only
    };
    LeftTimeTicker(Q8Label& label, Style style, std::function<void()> onFinished = {})
        : label(label), style(std::move(style)), onFinished(std::move(onFinished)) {}

    void start(int seconds); // shows the label and writes at once; with `seconds` <= 0 it finishes without hiding the label
    void stop();             // ends early; calls `onFinished` too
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
