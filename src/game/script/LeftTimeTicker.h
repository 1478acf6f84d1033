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
        Ink running = red, finished = green; // `running` usually applies only with `isFormat`
        bool isFormat = false;               // write through the label's formatText pattern
        bool isIncreased = false;            // count up, without end
        bool isNeedLabelhide = false;        // hide the label at zero and on `stop`
        bool finishInvisible = false;        // hide the label at zero only
        std::string (*face)(int) = nullptr;  // writes the time in place of `format`: `secondtofulltime`
        enum Colouring { usual, asRunning, asLabel } colouring = usual; // of the running time
        bool keepsLastText = false;                                     // nothing is written at zero
    };
    // The two clocks of the instances' panels and boss lists: one is red and ends in a green word, the other has the label's
    // colour and stands still at its last second.
    static Style untilEnded(std::string finishedText = "已结束", std::string (*face)(int) = secondtofulltime);
    static Style keepingLastText(bool isFormat = false);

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
    std::string timeText(int time) const;
    std::string runningText() const;
    void write(const std::string&);

    Q8Label& label;
    Style style;
    std::function<void()> onFinished, onTick;
    Countdown countdown{label};
    int seconds = 0;
};
