/*
 * Paints two looping map animations frame by frame: a column of light over a gate, and a turning
 * ring on the ground with a multiplier in it. `mapAnimations` turns each frame number into a phase
 * from 0 up to, but not including, 1, and the two drawing functions derive all movement from that
 * phase alone.
 */
#include "kit.h"

#include <cmath>
#include <numbers>

namespace {

// The phases 0 and 1 give the same picture, so that the animation can repeat.
void gateLight(Canvas& c, double phase) {
    constexpr double rx = 78, ry = 56, tall = 128;
    const Color light = rgb(0x7fdcff), core = rgb(0xeafcff);
    const Point middle{c.width / 2, c.height / 2};
    const double pulse = 0.5 + 0.5 * std::sin(phase * 2 * std::numbers::pi);

    c.shade([&](double x, double y, Color) {
        const double across = (x - middle.x) / rx;
        if (std::abs(across) >= 1) return Color{0, 0, 0, 0};
        // Half the depth of the column's oval base at this x. The check above keeps the root real
        // and `std::asin` within its range.
        const double depth = ry * std::sqrt(1 - across * across);
        const double rays = 0.45 + 0.55 * noise(std::asin(across) * 9, 0, 2, 5);
        double strength = 0;
        for (const double foot : {middle.y - depth, middle.y + depth}) // the back and the front of the column of light
            if (const double up = (foot - y) / tall; up > 0 && up < 1) strength += std::pow(1 - up, 2.2) * rays;
        return faded(light, std::min(0.8, strength * (0.5 + 0.1 * pulse)));
    });
    c.oval(middle.x, middle.y, rx, ry).drawn(3).glow(light, 6, 1.6 + pulse).fill(core);

    for (int ring = 0; ring < 3; ++ring) {
        // Each ring climbs a third of the way in one loop, to where the next one started. The
        // topmost has faded to nothing at 1, just as a new one starts at 0.
        const double up = (ring + phase) / 3;
        c.oval(middle.x, middle.y - up * 84, rx * (1 - 0.12 * up), ry * (1 - 0.12 * up)).stroke(faded(core, 0.55 * (1 - up)), 2);
    }
    for (int trail = 0; trail < 9; ++trail)
        for (int mote = 0; mote < 3; ++mote) {
            const double up = std::fmod((mote + phase) / 3 + trail * 0.37, 1), angle = trail * 2.4;
            const Point at{middle.x + std::cos(angle) * rx * 0.72, middle.y + std::sin(angle) * ry * 0.6 - up * tall};
            c.circle(at.x, at.y, 2.2).glow(faded(light, 1 - up), 3).fill(faded(core, 1 - up));
        }
}

// The ring surrounds one cell, the only one that counts: who stands beside it sees that he is outside.
void trainingSpot(Canvas& c, double phase, int multiplier, Color light) {
    constexpr int rays = 8;
    // One loop turns the star by 360 / 8 = 45 degrees, the angle between two rays, so it ends up
    // looking as it began.
    onGround(c, phase * 360 / rays, [&] {
        c.circle(0, 0, 44).fill(Paint::around({0, 0}, 44, {{0, faded(light, 0.1)}, {1, faded(light, 0.5)}}));
        c.circle(0, 0, 44).stroke(mix(light, paint::white, 0.6), 4);
        c.star(0, 0, 41, 30, rays).stroke(light, 2.5);
    });
    c.text(serif, 28, {c.width / 2, c.height / 2}, std::to_string(multiplier) + "倍");
    kit::carve(c, material::gold, 1.5, 0.7);
}

Pictures mapAnimations() {
    constexpr int gateFrames = 4, spotFrames = 8;
    Pictures all;
    // The 4 phases are 0, 0.25, 0.5 and 0.75. Phase 1 is left out, since it would show the first
    // frame twice.
    for (int i = 0; i < gateFrames; ++i)
        all.push_back({"map/ani/mapani", "mapani0_" + std::to_string(i + 1), 200, 380,
                       [i](Canvas& c) { gateLight(c, double(i) / gateFrames); }, 1});
    for (const auto& spot : {std::pair{2, paint::leaf}, std::pair{3, paint::amber}})
        for (int i = 0; i < spotFrames; ++i)
            all.push_back({"map/ani/jizhanguangquan", "jizhan" + std::to_string(spot.first) + "_" + std::to_string(i + 1), 160,
                           96, [=](Canvas& c) { trainingSpot(c, double(i) / spotFrames, spot.first, spot.second); }});
    return all;
}

const Painter paintsMapAnimations{mapAnimations};
}
