/*
 * The broadcast at the front of the hud's list runs from the window's right edge until it has left
 * on the other side; then it is reported as ended and showFirst takes the next. A broadcast that
 * comes during a run waits its turn.
 */
#include "ui/hud/frame/Marquee.h"

namespace hud {

Marquee::Marquee(Q8Dialog& frame) : HudPage(frame) {
    band.skinTakesTouches = false;
    window.clipRect = Rect{0, 0, 620, 44};
    label.growRight();
    listen(label.touched, [this](const Touch& touch) { drag(touch); });
    listen(hud.broadcastCame, [this] {
        if (!scrolling.running()) showFirst();
    });
    showFirst();
}

void Marquee::showFirst() {
    const bool hasText = !hud.broadcasts().empty();
    band.setVisible(hasText);
    band.centre();
    label.setText(hasText ? hud.broadcasts().front() : "");
    label.setX(x = window.width());
    movedAt = Clock::getme().now();
    scrolling.stop();
    if (hasText) scrolling = everyFrame([this] { scroll(); });
}

void Marquee::scroll() {
    constexpr float pointsAMillisecond = 3.f / 16;
    constexpr Milliseconds longestStep = 100ms; // so that a slow frame doesn't skip a part of the text
    // The clock is read on while a finger holds the text, so the time of the hold doesn't count as
    // a step afterwards.
    const Milliseconds now = Clock::getme().now(), passed = now - std::exchange(movedAt, now);
    if (isHeld) return;
    // A frame of 16 ms moves the text 3 points, and the longest step moves it 18.75.
    label.setX(x -= pointsAMillisecond * float(std::min(passed, longestStep).count()));
    if (x > -label.width()) return;
    hud.broadcastEnded();
    showFirst();
}

void Marquee::drag(const Touch& touch) {
    if (touch.phase == Touch::moved) label.setX(x += touch.now.x - touch.last.x);
    isHeld = touch.phase == Touch::began || touch.phase == Touch::moved;
}

}
