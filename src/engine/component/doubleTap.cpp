#include "engine/component/doubleTap.h"

#include "engine/component/Q8Button.h"
#include "engine/display/Stage.h"
#include "engine/runtime/Window.h"

namespace {

struct FirstTap : One<FirstTap, Lifetime::run> {
    std::string hit;
    Point at;
    Rect area;
    Milliseconds until{};
    bool hasOrdered = false;
    Timer watch;
    Scope scope;
};

// What the server has shown where the player may be tapping.
struct Arrival : One<Arrival, Lifetime::run> {
    std::string path;
    Milliseconds restsAt{}, end{};
};
constexpr Milliseconds rest{600}; // at 300 ms, a player who goes on in his rhythm would hit it

// The control that a tap would hit, and its caption if it is a button. The pointer may dangle: only compare it.
using Target = std::pair<const void*, std::string>;

Target targetAt(Point place) {
    const DisplayObject* at = Stage::getme().root.hit(place);
    for (; at; at = at->parent())
        if (const auto* control = dynamic_cast<const Q8Component*>(at); control && control->isTappable()) break;
    const auto* button = dynamic_cast<const Q8Button*>(at);
    return {at, button ? button->text() : ""};
}

bool isBeforeRest(const std::string& hit) {
    Arrival& arrival = Arrival::getme();
    if (timeUntilRest() <= 0ms) {
        arrival.end = {}; // or a later tap elsewhere would begin the wait anew
        return false;
    }
    arrival.restsAt = Clock::getme().now() + rest;
    return hit.ends_with(arrival.path);
}

}

std::string pathTo(const Q8Component& control) {
    std::string path;
    for (const Q8Component* at = &control; at; at = at->host())
        path += std::string{at->layoutName()} + ' ' + std::to_string(at->ID) + '\n';
    return path;
}

bool isStraySecondTap(std::string hit, Point at, Rect area) {
    if (isBeforeRest(hit)) return true;
    const Milliseconds now = Clock::getme().now();
    FirstTap& first = FirstTap::getme();
    if (now < first.until && first.area.contains(at) && (first.hasOrdered || !hit.ends_with(first.hit))) return true;
    first.watch.stop();
    first.hit = std::move(hit);
    first.at = at;
    first.area = area;
    first.until = now + doubleTapTime;
    first.hasOrdered = false;
    return false;
}

void dropTapBehindAnswer() {
    FirstTap& first = FirstTap::getme();
    if (first.hasOrdered) first.until = Clock::getme().now() + doubleTapTime;
}

// Watches the place of the tap, because a new button may appear there later than the server's first reply.
void dropSecondTap() {
    FirstTap& first = FirstTap::getme();
    if (!Window::getme().isHearingPlayer() || std::exchange(first.hasOrdered, true)) return;
    constexpr Milliseconds longestWait = 10s; // for the server's replies
    first.watch =
        first.scope.everyFrame([&first, target = targetAt(first.at), end = Clock::getme().now() + longestWait]() mutable {
            if (Clock::getme().now() > end) return first.watch.stop();
            const Target now = targetAt(first.at);
            if (std::exchange(target, now) != now) dropTapBehindAnswer();
        });
}

void dropTapsUntilRest(const Q8Component& shown) {
    if (Window::getme().isHearingPlayer()) return; // he has opened it himself
    const Milliseconds now = Clock::getme().now();
    Arrival& arrival = Arrival::getme();
    arrival.path = pathTo(shown);
    arrival.restsAt = now + rest;
    arrival.end = now + 2s;
}

Milliseconds timeUntilRest() {
    const Arrival& arrival = Arrival::getme();
    return std::min(arrival.restsAt, arrival.end) - Clock::getme().now();
}
