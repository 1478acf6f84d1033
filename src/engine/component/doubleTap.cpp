#include "engine/component/doubleTap.h"

#include "engine/runtime/Client.h"

namespace {
struct FirstTap : One<FirstTap, Lifetime::run> {
    std::string hit;
    Point at;
    Milliseconds until{};
};
}

bool isStraySecondTap(std::string hit, Point at) {
    constexpr float near = 20;
    const Milliseconds now = Clock::getme().now();
    FirstTap& first = FirstTap::getme();
    if (now < first.until && hit != first.hit && std::hypot(at.x - first.at.x, at.y - first.at.y) < near) return true;
    first.hit = std::move(hit);
    first.at = at;
    first.until = now + doubleTapTime;
    return false;
}
