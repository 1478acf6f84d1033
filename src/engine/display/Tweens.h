#pragma once

#include "engine/display/DisplayObject.h"
#include "engine/runtime/Scope.h"

#include <functional>
#include <memory>

// The curves of movements. Each takes the passed share of the time and returns the covered share of the way, 0 to 1.
namespace ease {
inline float linear(float t) { return t; }
inline float quadOut(float t) { return 1 - (1 - t) * (1 - t); }
inline float cubicOut(float t) { return 1 - (1 - t) * (1 - t) * (1 - t); }
}

// Changes a value over time. A Tween must live as long as `owner`, because its destructor doesn't stop the timer.
class Tween {
public:
    using Curve = float (*)(float);
    // Calls `step` in each frame with the fraction of the way. The last step gets 1; then `done` is called.
    void start(const Scope& owner, Milliseconds duration, Curve, std::function<void(float)> step,
               std::function<void()> done = {});
    void stop() { timer.stop(); }
    bool running() const { return timer.running(); }

private:
    Timer timer;
};

// Slides an object to a place. A new movement replaces the old one, whose `onComplete` is then never called.
class Glide {
public:
    static constexpr Milliseconds usual{250};
    explicit Glide(DisplayObject& object) : object(object) {}

    void moveto(float x, float y, Milliseconds duration = usual, std::function<void()> onComplete = {});
    bool moving() const { return tween.running(); }
    void stop() { tween.stop(); }
    Signal<> movecomplete; // emitted after `onComplete`

private:
    DisplayObject& object;
    Scope scope;
    Tween tween;
};
