/*
 * Shows a running time in a label and tells the owner of each step and of the end. `start` leads
 * to `tick` while time is left and to `finish` at zero; `finish` and `stop` both go through
 * `conclude`, so `onFinished` is called after an early stop too.
 */
#include "ui/utils/LeftTimeTicker.h"

namespace {
constexpr Ink plainRunning{0xFAC341};
// The hero's two waits read "01分05秒后复活", without their prefix.
constexpr std::pair<std::string_view, std::string_view> sentences[] = {{"死亡复活中：", "后复活"},
                                                                       {"剩余出战时间：", "后可切换"}};
}

void LeftTimeTicker::start(int from) {
    label.show();
    countdown.stop();
    if (from <= 0) return finish();
    if (style.isIncreased) {
        // Counting up is a countdown from the largest int. From 5 the span is the maximum less 5,
        // so after one second `left` is span - 1 and 6 is shown, and the sum can't overflow.
        const int span = std::numeric_limits<int>::max() - from;
        countdown.start(span, [this, from, span](int left) { tick(from + span - left); });
    } else {
        countdown.start(from, [this](int left) { left > 0 ? tick(left) : finish(); });
    }
    // Shows the first value at once instead of a second later.
    tick(from);
}

void LeftTimeTicker::tick(int now) {
    seconds = now;
    write(runningText());
    if (onTick) onTick();
}

std::string LeftTimeTicker::runningText() const {
    const std::string time = TimerFormat::inLayout(seconds, style.format);
    if (style.isFormat) return style.prefix + style.running(time) + style.suffix;
    // The prefix only serves to recognise the sentence here, and is compared whole. Formatted
    // labels have returned before this and keep their prefix.
    for (const auto& [prefix, ending] : sentences)
        if (style.prefix == prefix) return red(time + std::string{ending}) + style.suffix;
    return style.prefix + plainRunning(time) + style.suffix;
}

void LeftTimeTicker::finish() {
    if (!style.finishedText.empty()) write(style.finished(style.finishedText));
    else write(style.prefix + style.finished(TimerFormat::inLayout(0, style.format)) + style.suffix);
    if (style.finishInvisible) label.hide();
    conclude();
}

void LeftTimeTicker::stop() {
    countdown.stop();
    // Without a finished text the label keeps the last time it showed.
    if (!style.finishedText.empty()) write((style.isFormat ? style.finished : plainRunning)(style.finishedText));
    conclude();
}

// The owner hears of it last, since it may close the dialog or start anew.
void LeftTimeTicker::conclude() {
    seconds = 0;
    if (style.isNeedLabelhide) label.hide();
    if (onFinished) onFinished();
}

void LeftTimeTicker::write(const std::string& text) { style.isFormat ? label.formatText(text) : label.setText(text); }
