/*
 * Follows each finger from its beginning to its end and recognises taps. A report finds or starts
 * the running touch, then passes a copy of it from the target up through its ancestors to the
 * scene. Handlers may destroy objects or report further touches meanwhile, so lists are changed
 * before handlers run, and pointers to a destroyed object are set to null.
 */
#include "engine/display/Touches.h"

#include <ranges>
#include <utility>

void Touches::feed(Container& scene, int id, Touch::Phase phase, Point at) {
    top = &scene;
    at = {std::trunc(at.x), std::trunc(at.y)};
    const auto running = std::ranges::find(touches, id, &Touch::id);

    if (phase == Touch::hover || phase == Touch::began) {
        DisplayObject* under = scene.hit(at);
        if (phase == Touch::began) {
            if (running != touches.end()) return;
            if (under) under->underTouch = true;
            touches.push_back({id, phase, at, at, at, under});
            return tell(touches.back());
        }
        if (DisplayObject* before = std::exchange(pointed, under); before && before != under)
            tell({id, Touch::left, at, at, at, before});
        // Read again from `pointed`, not `under`: the handlers of `left` may have destroyed the
        // object, and then `pointed` is null.
        if (pointed) pointed->underTouch = true;
        return tell({id, phase, at, at, at, pointed});
    }
    if (running == touches.end()) return;
    running->phase = phase;
    running->last = std::exchange(running->now, at);
    // A copy, because handlers may change the list. An ended touch is removed first, so its
    // handlers no longer see it as running.
    const Touch touch = *running;
    if (phase != Touch::moved) touches.erase(running);
    tell(touch);
}

void Touches::cancelAll() {
    for (Touch& touch : std::exchange(touches, {})) {
        touch.phase = Touch::cancelled;
        tell(touch);
    }
}

void Touches::cancelLost(const Container& scene) {
    const auto shown = [&](const Touch& touch) {
        for (const DisplayObject* at = touch.target; at; at = at->parent()) {
            if (!at->visible()) return false;
            if (at == &scene) return true;
        }
        return false;
    };
    // By index, since handlers may change the list. After a removal the next touch stands at the
    // same index.
    for (std::size_t i = 0; i < touches.size();) {
        // A touch that began on no object has no target to lose.
        if (shown(touches[i]) || (!touches[i].target && !touches[i].lostTarget)) {
            ++i;
            continue;
        }
        Touch lost = touches[i];
        touches.erase(touches.begin() + std::ptrdiff_t(i));
        lost.phase = Touch::cancelled;
        tell(lost);
    }
}

void Touches::tell(Touch touch) {
    // Nested calls append their objects behind this call's and remove them again, so each call
    // works on its own part from `first` on.
    const std::size_t first = way.size(); // a handler may call `feed` again
    for (DisplayObject* at = touch.target ? touch.target : top; at; at = at->parent()) {
        at->underTouch = true;
        way.push_back(at);
    }
    if (way.back() != top) way.push_back(top); // `top` receives every touch
    for (std::size_t i = first; i < way.size(); ++i) {
        if (DisplayObject* object = way[i]) object->onTouch(touch);
        // Looked up again, because `onTouch` may have destroyed the object.
        if (DisplayObject* object = way[i]) object->touched(touch);
        // Once the target is destroyed, the remaining objects get the touch without it.
        if (touch.target && !way[first]) {
            touch.target = nullptr;
            touch.lostTarget = true;
        }
    }
    way.resize(first);
}

void Touches::forget(DisplayObject& object) {
    for (Touch& touch : touches)
        if (touch.target == &object) {
            // The touch itself stays in the list, marked, so that `cancelLost` can still report
            // its end.
            touch.target = nullptr;
            touch.lostTarget = true;
        }
    if (pointed == &object) pointed = nullptr;
    std::ranges::replace(way, &object, nullptr);
}

void Tap::dropLostFinger(const Touch& beginning) {
    const std::vector<Touch>& running = Touches::getme().running();
    // If the same id begins again, its earlier press must be over as well.
    if (finger == beginning.id || std::ranges::find(running, finger, &Touch::id) == running.end()) finger = noFinger;
}

Tap::Change Tap::see(const Touch& touch, const DisplayObject& control, bool inSheet) {
    if (touch.phase == Touch::began && !isPressed()) {
        finger = touch.id;
        return pressed;
    }
    // Other fingers can't disturb a press, and hovering says nothing about it.
    if (touch.id != finger || touch.phase == Touch::hover || touch.phase == Touch::left) return none;

    const auto strayed = [&] {
        if (keepsPress) return false;
        if (inSheet) return touch.movedBeyond(slack);
        const Rect b = control.bounds();
        const Point at = touch.in(control);
        return at.x < b.x - slack || at.y < b.y - slack || at.x > b.right() + slack || at.y > b.bottom() + slack;
    };
    // Only a move within the limits keeps the press. An end, a cancellation or straying finishes
    // it.
    if (touch.phase == Touch::moved && !strayed()) return none;
    finger = noFinger;
    const Point way = touch.now - touch.first;
    // Drift counts only at the end: a finger may wander 20 points and come back, and it is still a
    // tap.
    const bool drifted = steady && std::max(std::abs(way.x), std::abs(way.y)) >= 15;
    return touch.phase == Touch::ended && !drifted && !strayed() ? tapped : released;
}
