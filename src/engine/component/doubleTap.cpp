#include "engine/component/doubleTap.h"

#include "engine/runtime/Window.h"

namespace {
struct FirstTap : One<FirstTap, Lifetime::run> {
    std::string hit;
    Rect area;
    Milliseconds until{};
    bool hasOrdered = false;
};
}

bool isStraySecondTap(std::string hit, Point at, Rect area) {
    const Milliseconds now = Clock::getme().now();
    FirstTap& first = FirstTap::getme();
    if (now < first.until && first.area.contains(at) && (first.hasOrdered || !hit.ends_with(first.hit))) return true;
    first.hit = std::move(hit);
    first.area = area;
    first.until = now + doubleTapTime;
    first.hasOrdered = false;
    return false;
}

void dropTapBehindAnswer() {
    FirstTap& first = FirstTap::getme();
    if (first.hasOrdered) first.until = Clock::getme().now() + doubleTapTime;
}

void dropSecondTap() {
    if (Window::getme().isHearingPlayer()) FirstTap::getme().hasOrdered = true;
}
