#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Ink.h"
#include "engine/component/Q8Label.h"
#include "engine/config/TimerFormat.h"

#include <optional>

// A countdown that writes the remaining time into a label. It stops when the label is destroyed.
class LeftTimeTicker {
public:
    struct Style {
        std::string prefix, finishedText; // at zero, finishedText replaces all else
        std::string suffix;               // follows the time, in the same colour
        std::string_view format = TimerFormat::FORMAT_HMS_COLON;
        std::string (*face)(int) = nullptr;         // writes the time in place of `format`, as `secondtofulltime` does
        std::optional<Ink> running = Ink{0xFAC341}; // without one, the time has the label's colour
        std::optional<Ink> finished = green;        // without one, finishedText has the label's colour, or the last text stays
        bool isFormat = false;                      // write through the label's formatText pattern
        bool finishInvisible = false;               // hide the label when the time runs out
    };
    // The two clocks of the dungeons' panels and boss lists: one is red, and a green text replaces it at the end; the other has
    // the label's colour, and keeps its last time.
    static Style untilEnded(std::string finishedText = "已结束", std::string (*face)(int) = secondtofulltime);
    static Style keepingLastText(bool isFormat = false);

    LeftTimeTicker(Q8Label& label, Style style, std::function<void()> onFinished = {})
        : label(label), style(std::move(style)), onFinished(std::move(onFinished)) {}

    void start(int seconds); // shows the label and writes at once; with `seconds` <= 0 it finishes without hiding the label
    void stop();             // ends early and leaves the text; calls `onFinished` too
    void setSuffix(std::string text) { style.suffix = std::move(text); }

private:
    void finish();
    void writeTime(int seconds, std::optional<Ink>);
    void write(const std::string&);

    Q8Label& label;
    Style style;
    const std::function<void()> onFinished;
    Countdown countdown{label};
};
