#include "game/script/LeftTimeTicker.h"

namespace {
constexpr Ink plainRunning{0xFAC341};
// The hero's two countdowns drop their prefix and get an ending instead: "01分05秒后复活".
constexpr std::pair<std::string_view, std::string_view> sentences[] = {{"死亡复活中：", "后复活"},
                                                                       {"剩余出战时间：", "后可切换"}};
}

LeftTimeTicker::Style LeftTimeTicker::untilEnded(std::string finishedText, std::string (*face)(int)) {
    return {.finishedText = std::move(finishedText), .face = face, .colouring = Style::asRunning};
}

LeftTimeTicker::Style LeftTimeTicker::keepingLastText(bool isFormat) {
    return {.isFormat = isFormat, .face = secondtofulltime, .colouring = Style::asLabel, .keepsLastText = true};
}

void LeftTimeTicker::start(int from) {
    label.show();
    countdown.stop();
    if (from <= 0) return finish(false);
    if (style.isIncreased) {
        const int span = std::numeric_limits<int>::max() - from;
        countdown.start(span, [this, from, span](int left) { tick(from + span - left); });
    } else {
        countdown.start(from, [this](int left) {
            if (left > 0) tick(left);
            else finish(style.finishInvisible || style.isNeedLabelhide);
        });
    }
    tick(from);
}

void LeftTimeTicker::tick(int now) {
    seconds = now;
    write(runningText());
    if (const auto tell = onTick) tell();
}

std::string LeftTimeTicker::timeText(int time) const {
    return style.face ? style.face(time) : TimerFormat::inLayout(time, style.format);
}

std::string LeftTimeTicker::runningText() const {
    const std::string time = timeText(seconds);
    if (style.colouring == Style::asLabel) return style.prefix + time + style.suffix;
    if (style.isFormat || style.colouring == Style::asRunning) return style.prefix + style.running(time) + style.suffix;
    for (const auto& [prefix, ending] : sentences)
        if (style.prefix == prefix) return red(time + std::string{ending}) + style.suffix;
    return style.prefix + plainRunning(time) + style.suffix;
}

void LeftTimeTicker::finish(bool hide) {
    if (!style.finishedText.empty()) write(style.finished(style.finishedText));
    else if (!style.keepsLastText) write(style.prefix + style.finished(timeText(0)) + style.suffix);
    conclude(hide);
}

void LeftTimeTicker::stop() {
    countdown.stop();
    if (!style.finishedText.empty()) write((style.isFormat ? style.finished : plainRunning)(style.finishedText));
    conclude(style.isNeedLabelhide);
}

// Calls `onFinished` last, and through a copy, because it may restart the ticker, replace the callback or destroy the ticker.
void LeftTimeTicker::conclude(bool hide) {
    seconds = 0;
    if (hide) label.hide();
    if (const auto tell = onFinished) tell();
}

void LeftTimeTicker::write(const std::string& text) {
    if (style.isFormat) label.formatText(text);
    else label.setText(text);
}
