#include "game/script/LeftTimeTicker.h"

LeftTimeTicker::Style LeftTimeTicker::untilEnded(std::string finishedText, std::string (*face)(int)) {
    return {.finishedText = std::move(finishedText), .face = face, .running = red};
}

LeftTimeTicker::Style LeftTimeTicker::keepingLastText(bool isFormat) {
    return {.face = secondtofulltime, .running = {}, .finished = {}, .isFormat = isFormat};
}

void LeftTimeTicker::start(int seconds) {
    label.show();
    countdown.stop();
    if (seconds <= 0) return finish();
    countdown.start(seconds, [this](int left) {
        if (left > 0) return writeTime(left, style.running);
        if (style.finishInvisible) label.hide();
        finish();
    });
    writeTime(seconds, style.running);
}

void LeftTimeTicker::finish() {
    if (!style.finishedText.empty()) write(style.finished ? (*style.finished)(style.finishedText) : style.finishedText);
    else if (style.finished) writeTime(0, style.finished);
    stop();
}

// Calls `onFinished` last, and through a copy, because it may restart or destroy the ticker.
void LeftTimeTicker::stop() {
    countdown.stop();
    if (const auto tell = onFinished) tell();
}

void LeftTimeTicker::writeTime(int seconds, std::optional<Ink> ink) {
    const std::string time = (style.face ? style.face(seconds) : TimerFormat::inLayout(seconds, style.format)) + style.suffix;
    write(style.prefix + (ink ? (*ink)(time) : time));
}

void LeftTimeTicker::write(const std::string& text) {
    if (style.isFormat) label.formatText(text);
    else label.setText(text);
}
