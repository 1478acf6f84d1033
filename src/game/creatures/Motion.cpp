#include "game/creatures/Motion.h"

#include <algorithm>

using namespace enumCreature;

namespace {
constexpr double spedUpShare = 0.77;
constexpr int slowedFactor = 2, hurriedDivisor = 3;
constexpr int deadFrame = 3;
constexpr Milliseconds seamless = 35ms, shortestFrame = 16ms, longestFrame = 125ms;

bool steps(State state) { return state == STATE_WALK || state == STATE_RUN; }
}

bool Motion::moves(State state) { return steps(state) || state == STATE_RUSH || state == STATE_BACK; }

void Motion::begin(State state, const MotionTiming& its, Milliseconds now) {
    if (state != current) frame = state == STATE_DEAD ? deadFrame : 1;
    current = state;
    timing = &its;
    // A step that follows immediately begins when the last one ended. Otherwise the walk would pause on every cell. After a long frame
    // it begins `seamless` ago at most, because a server may refuse steps that come too close together.
    const bool endedInThisFrame = now - began < shortestFrame; // `began` is still that of the rest since the last step
    const bool follows = now - stepEnded <= (endedInThisFrame ? longestFrame : seamless);
    began = steps(state) && follows ? std::max(stepEnded, now - seamless) : now;
    share = 0;
    if (steps(state)) stepLength = its.step();
}

bool Motion::advance(Milliseconds now, Pace pace) {
    const i64 elapsed = std::max<i64>((now - began).count(), 0);
    if (current == STATE_FIGHT || current == STATE_MAGIC) return advanceStrike(elapsed);

    const int interval = intervalAt(pace);
    const i64 due = std::max<i64>(interval > 100 ? (2 * elapsed + interval) / (2 * interval) : elapsed / interval, 1);
    if (liesDead(current)) {
        frame = std::max(frame, int(std::min<i64>(due, timing->frames)));
        return false;
    }

    const i64 length = lengthAt(pace, interval);
    const bool over = elapsed >= length, wraps = due > timing->frames;
    frame = over || wraps ? 1 : int(due);
    if (moves(current)) share = over ? 1 : double(elapsed) / double(length);
    if (over && steps(current)) stepEnded = began + Milliseconds{length};
    if (wraps && current == STATE_STAND) began = now;
    return over;
}

// The first picture stays for two intervals, and the sixth is never shown.
bool Motion::advanceStrike(i64 elapsed) {
    const bool over = elapsed >= timing->total();
    const int reached = int(std::ranges::count_if(timing->boundaries, [&](int boundary) { return elapsed >= boundary; }));
    frame = over || reached < 1 || reached > timing->frames ? 1 : reached;
    return over;
}

int Motion::intervalAt(Pace pace) const {
    int interval = timing->interval;
    if (pace.hurried && !steps(current)) interval /= hurriedDivisor; // not for steps: the feet would slide
    if (pace.spedUp) interval = int(interval * spedUpShare);
    if (pace.slowed) interval *= slowedFactor;
    return std::max(interval, 1);
}

i64 Motion::lengthAt(Pace pace, int interval) const {
    if (!moves(current)) return i64{timing->frames + (current == STATE_STAND)} * interval;
    if (pace.slowed) return i64{stepLength} * slowedFactor;
    return pace.spedUp ? i64(stepLength * spedUpShare) : stepLength;
}
