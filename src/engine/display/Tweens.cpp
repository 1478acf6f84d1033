#include "engine/display/Tweens.h"

void Tween::start(const Scope& owner, Milliseconds duration, Curve curve, std::function<void(float)> step,
                  std::function<void()> done) {
    stop();
    const Milliseconds begin = Clock::getme().now();
    timer = owner.everyFrame([this, begin, duration, curve, step = std::move(step), done = std::move(done)] {
        const Milliseconds passed = Clock::getme().now() - begin;
        if (passed < duration) return step(curve(float(passed.count()) / float(duration.count())));
        stop(); // first, because `step` or `done` may start the next movement or destroy this object
        step(1);
        if (done) done();
    });
}

void Glide::moveto(float x, float y, Milliseconds duration, std::function<void()> onComplete) {
    const Point to{x, y}, way = to - object.position();
    // Calculated backwards from the goal, so that the last step ends exactly there.
    tween.start(
        scope, duration, ease::cubicOut, [this, to, way](float share) { object.setPosition(to - way * (1 - share)); },
        [this, onComplete = std::move(onComplete)] {
            const auto alive = scope.lifeline();
            if (onComplete) onComplete();
            if (!alive.expired()) movecomplete();
        });
}
