/*
 * Animates a scroll offset after a release or a wheel turn. `letGo` and `glideOn` set the speed;
 * `step` then brakes evenly within the bounds, or springs back from beyond them. A glide that
 * crosses an edge loses its speed: an elastic room leaves the return to later steps, any other
 * stops at the edge.
 */
#include "engine/component/ScrollAxis.h"

#include <cmath>

namespace {
constexpr float topSpeed = 4, braking = 0.005f; // the longest glide: 1,600 points in 800 ms
constexpr float longSpring = 300, shortSpring = 100;
}

float ScrollAxis::Room::pulled(float offset, float by) const {
    if (!elastic) return inside(offset + by);
    // Beyond an edge the content moves half as far as the finger. With the edge at 0, offset 10
    // means a finger at 20; pulling 10 more gives 30, so the offset becomes 15.
    const float finger = offset + (offset - inside(offset)) + by; // where the content would be without resistance
    return (finger + inside(finger)) / 2;
}

void ScrollAxis::letGo(float pointsPerMillisecond) {
    moving = true;
    speed = std::clamp(pointsPerMillisecond, -topSpeed, topSpeed);
    sprung = 0;
}

void ScrollAxis::glideOn(float offset, const Room& room, float way) {
    // Reversing the wheel cancels the remaining glide.
    const float ahead = speed * way > 0 ? speed * std::abs(speed) / (2 * braking) : 0;
    way = room.inside(offset + ahead + way) - offset;
    // Inverts the braking distance, speed² / (2 × braking): 100 points need 1 point per ms.
    letGo(std::copysign(std::sqrt(2 * braking * std::abs(way)), way));
}

ScrollAxis::Step ScrollAxis::step(float offset, const Room& room, float elapsed) {
    if (!moving) return {offset};
    return offset == room.inside(offset) ? glide(offset, room, elapsed) : springBack(offset, room, elapsed);
}

ScrollAxis::Step ScrollAxis::glide(float offset, const Room& room, float elapsed) {
    const float left = std::abs(speed) / braking, time = std::min(elapsed, left);
    // Set to exactly 0 at the end, so rounding can't leave a remnant of speed.
    const float slower = time == left ? 0 : speed - std::copysign(braking * time, speed);
    const float way = (speed + slower) / 2 * time, wanted = offset + way;
    speed = slower;
    if (wanted == room.inside(wanted)) {
        moving = glides();
        return {wanted};
    }
    speed = 0;
    return room.elastic ? Step{room.pulled(offset, way)} : arrive(wanted, room);
}

ScrollAxis::Step ScrollAxis::springBack(float offset, const Room& room, float elapsed) {
    speed = 0;
    const float before = 1 - sprung, edge = room.inside(offset);
    sprung += elapsed / (room.least < 0 ? longSpring : shortSpring);
    // `offset` is already partly eased, hence the ratio. From 90 beyond, progress 0.5 leaves 22.5,
    // and 0.75 then leaves a quarter of that.
    const float beyond = (offset - edge) * std::pow((1 - sprung) / before, 2.f); // quadratic ease-out
    return sprung >= 1 || std::abs(beyond) < 0.1f ? arrive(offset, room) : Step{edge + beyond};
}

ScrollAxis::Step ScrollAxis::arrive(float beyond, const Room& room) {
    stop();
    // `beyond` must come unclamped, because comparing it with `most` decides which edge is
    // reported.
    return {room.inside(beyond), room.least == 0 ? Edge::none : beyond > room.most ? Edge::start : Edge::end};
}
