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
        std::string prefix, finishedText; // at zero, `finishedText` replaces the whole text
        std::string suffix;               // follows the time, in the same colour
        std::string_view format = TimerFormat::FORMAT_HMS_COLON;
        std::string (*face)(int) = nullptr;         // writes the time instead of `format`, for example `secondtofulltime`
        std::optional<Ink> running = Ink{0xFAC341}; // null: the label's colour
        std::optional<Ink> finished = green;        // null: the label's colour; without a `finishedText`, the last text stays
        bool isFormat = false;                      // write with `Q8Label::formatText`
        bool finishInvisible = false;
    };
    // For dungeons and boss lists: a red time that a green text replaces at the end.
    static Style untilEnded(std::string finishedText = "已结束", std::string (*face)(int) = secondtofulltime);
    // A time in the label's colour. The last one stays at the end.
    static Style keepingLastText(bool isFormat = false);

    LeftTimeTicker(Q8Label& label, Style style, std::function<void()> onFinished = {})
        : label(label), style(std::move(style)), onFinished(std::move(onFinished)) {}

    void start(int seconds); // shows the label; with `seconds` <= 0 it finishes immediately, and the label stays visible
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
