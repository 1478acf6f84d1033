#include "engine/component/doubleTap.h"

#include "engine/component/Q8Button.h"
#include "engine/component/Q8Dialog.h"
#include "engine/display/Stage.h"
#include "engine/runtime/Window.h"

namespace {

// The time in which the player could see what has changed: a frame counts as 100 ms at most.
struct SeenTime : One<SeenTime, Lifetime::run> {
    SeenTime() {
        scope.everyFrame([this] {
            passed = now();
            frameBegan = Clock::getme().now();
        });
    }
    Milliseconds now() const { return passed + std::min(Clock::getme().now() - frameBegan, 100ms); }
    Milliseconds passed{}, frameBegan = Clock::getme().now();
    Scope scope;
};

Milliseconds seenTime() { return SeenTime::getme().now(); }

struct FirstTap {
    std::string hit;
    Point at;
    Rect area;
    Milliseconds until{};
    bool hasOrdered = false;
};

struct FirstTaps : One<FirstTaps, Lifetime::run> {
    std::vector<FirstTap> all{FirstTap{}}; // one for each place, since the other thumb may tap in between; the newest is the last
    Timer watch;
    Scope scope;
};

constexpr Milliseconds rest{600}; // at 300 ms, a player who goes on in his rhythm would hit it

// What the server has shown where the player may be tapping.
struct Arrival {
    std::string path;
    Milliseconds restsAt = seenTime() + rest, end = seenTime() + 2s;
    Milliseconds left() const { return std::min(restsAt, end) - seenTime(); }
};

struct Arrivals : One<Arrivals, Lifetime::run> {
    Arrivals() {
        scope.listen(Stage::getme().root.touched, [this](const Touch& touch) {
            if (touch.phase != Touch::ended) return;
            for (Arrival& each : all) // taps beside it belong to his rhythm too
                if (each.left() > 0ms) each.restsAt = seenTime() + rest;
        });
    }
    std::vector<Arrival> all;
    Scope scope;
};

// The control that a tap would hit, and its caption if it is a button. The pointer may dangle: only compare it.
using Target = std::pair<const void*, std::string>;

Target targetAt(Point place) {
    const DisplayObject* at = Stage::getme().root.hit(place);
    for (; at; at = at->parent())
        if (const auto* control = dynamic_cast<const Q8Component*>(at); control && control->isTappable()) break;
    const auto* button = dynamic_cast<const Q8Button*>(at);
    return {at, button ? button->text() : ""};
}

}

std::string pathTo(const Q8Component& control) {
    std::string path;
    for (const Q8Component* at = &control; at; at = at->host()) {
        const auto* dialog = dynamic_cast<const Q8Dialog*>(at);
        path += std::string{dialog ? dialog->DialogName() : at->layoutName()} + ' ' + std::to_string(at->ID) + '\n';
    }
    return path;
}

bool isStraySecondTap(std::string hit, Point at, Rect area) {
    const auto isHeldBack = [&hit](const Arrival& shown) { return shown.left() > 0ms && hit.ends_with(shown.path); };
    if (std::ranges::any_of(Arrivals::getme().all, isHeldBack)) return true;
    const Milliseconds now = seenTime();
    FirstTaps& taps = FirstTaps::getme();
    const auto isStray = [&](const FirstTap& first) {
        return now < first.until && first.area.contains(at) && (first.hasOrdered || !hit.ends_with(first.hit));
    };
    if (std::ranges::any_of(taps.all, isStray)) return true;
    taps.watch.stop();
    std::erase_if(taps.all, [&](const FirstTap& first) { return now >= first.until || first.area.contains(at); });
    taps.all.push_back({std::move(hit), at, area, now + doubleTapTime});
    return false;
}

void dropTapBehindAnswer() {
    FirstTap& first = FirstTaps::getme().all.back();
    const bool isOnMap = !targetAt(first.at).first; // the window has closed, so he sees whom he taps there
    if (first.hasOrdered && !isOnMap) first.until = seenTime() + doubleTapTime;
}

// Watches the place of the tap, because a new button may appear there later than the server's first reply.
void dropSecondTap() {
    FirstTaps& taps = FirstTaps::getme();
    if (!Window::getme().isHearingPlayer() || std::exchange(taps.all.back().hasOrdered, true)) return;
    constexpr Milliseconds longestWait = 10s; // for the server's replies
    const Point at = taps.all.back().at;
    taps.watch = taps.scope.everyFrame([&taps, at, target = targetAt(at), end = Clock::getme().now() + longestWait]() mutable {
        if (Clock::getme().now() > end) return taps.watch.stop();
        const Target now = targetAt(at);
        if (std::exchange(target, now) != now) taps.all.back().until = seenTime() + doubleTapTime;
    });
}

void dropTapsUntilRest(const Q8Component& shown) {
    if (Window::getme().isHearingPlayer()) return; // he has opened it himself
    std::vector<Arrival>& all = Arrivals::getme().all;
    std::erase_if(all, [](const Arrival& each) { return each.left() <= 0ms; });
    all.push_back({pathTo(shown)});
}

Milliseconds timeUntilRest() {
    Milliseconds longest{};
    for (const Arrival& each : Arrivals::getme().all) longest = std::max(longest, each.left());
    return longest;
}
