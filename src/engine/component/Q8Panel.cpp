/*
 * Fades a panel by tenths on a timer. `stepAlpha` returns false once the alpha has reached its
 * end, and the timers then stop or turn round.
 */
#include "engine/component/Q8Panel.h"

void Q8Panel::read(const LayoutItem& keys) {
    Q8Component::read(keys);
    tabidx = keys.integer("tabidx");
}

bool Q8Panel::stepAlpha(bool up) {
    if (alpha() == (up ? 1 : 0)) return false;
    // Rounding to whole tenths lets the alpha arrive at exactly 0 or 1, which the comparison above
    // needs.
    setAlpha((std::round(alpha() * 10) + (up ? 1 : -1)) / 10);
    return true;
}

void Q8Panel::fadeoutvisible(bool shown) {
    fadesIn = shown;
    // The running timer reads `fadesIn` at each tick, so a call midway just reverses it.
    if (fade.running()) return;
    fade = every(100ms, [this] {
        if (stepAlpha(fadesIn)) return;
        fade.stop();
        setVisible(fadesIn);
    });
}

void Q8Panel::fadeInToOut(Milliseconds step) {
    setAlpha(0);
    show();
    flash.stop();
    flash = every(step, [this, rising = true]() mutable {
        // The first time a step fails, `rising` turns false and the fade goes down; the second
        // time, it ends.
        if (stepAlpha(rising) || std::exchange(rising, false)) return;
        flash.stop();
        setAlpha(1);
        hide();
    });
}
