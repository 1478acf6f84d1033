/*
 * Paints the lights around a hero straight onto a canvas, without a model. The animated ones keep
 * no state: what they draw follows from `phase` alone, so frames can be painted in any order.
 * flame() finishes with motes(), and talisman() puts a flame behind its paper. Wide, dim layers
 * are laid down first and small, bright ones over them.
 */
#include "glows.h"

#include "ornaments.h"
#include "space.h"

namespace {
void shine(Canvas& c, Point centre, double radius, Color color) {
    c.circle(centre.x, centre.y, radius)
        .fill(Paint::around(centre, radius, {{0, color}, {0.45, faded(color, 0.35)}, {1, faded(color, 0)}}));
}
}

void flame(Canvas& c, Point heart, double radius, const Ramp& hue, double phase) {
    shine(c, heart, radius * 2.3, faded(pick(hue, 0.6), 0.6));
    // Four layers shrink from the full radius to 0.4 of it while their colour moves from 0.52 to
    // 0.97 on the ramp, so the heart is the brightest.
    for (int layer = 0; layer < 4; ++layer) {
        const double r = radius * (1 - layer * 0.2);
        c.circle(heart.x, heart.y, r);
        for (int tongue = -2; tongue <= 2; ++tongue) {
            const double beat = phase * 360 + tongue * 140 + layer * 50, x = heart.x + tongue * r * 0.33;
            const double high = r * (2.5 - std::abs(tongue) * 0.5 + 0.4 * sine(beat));
            std::vector<Point> outline;
            for (int step = -8; step <= 8; ++step) {
                // t is 0 at both feet of a tongue and 1 at its tip. The width vanishes towards the
                // tip while the sway grows with t, so the feet stay in place.
                const double t = 1 - std::abs(step) / 8.0;
                outline.push_back(
                    {x + (step < 0 ? -1 : 1) * r * 0.36 * (1 - t * t) + r * 0.24 * t * sine(t * 330 - beat), heart.y - high * t});
            }
            c.polygon(outline);
        }
        c.glow(faded(pick(hue, 0.52 + layer * 0.15), 0.9), 1.5 + layer * 0.4, 1.1);
    }
    motes(c, {heart.x, heart.y - radius}, radius * 1.7, hue, phase);
}

void talisman(Canvas& c, Point centre, const Ramp& hue, double phase) {
    const double y = centre.y + 2 * sine(phase * 360);
    flame(c, {centre.x, y + 10}, 21, hue, phase);
    c.moved(centre.x, y, 8, 1, 1, [&] {
        c.box(-10, -26, 20, 52).fill(Paint::down(-26, 26, {{0, rgb(0xffe98a)}, {1, rgb(0xf0b43a)}})).stroke(rgb(0x9a4a14), 1);
        c.text(serif, 15, {0, -15}, "敕").text(serif, 15, {0, 1}, "令").fill(rgb(0xb81c14));
        c.path("M -5 11 C 9 11 -9 17 5 17 M 0 10 L 0 23").stroke(rgb(0xb81c14), 1.3);
    });
}

void bladeLight(Canvas& c, Point hilt, Point tip, const Ramp& hue, double phase) {
    // `hilt` and `tip` must differ, or the blade has no direction from which to take `aside`.
    const Vec from{hilt.x, hilt.y}, along = Vec{tip.x, tip.y} - from, aside = unit({-along.y, along.x});
    c.polygon({hilt, tip}).drawn(16).glow(faded(pick(hue, 0.68), 0.24 + 0.06 * sine(phase * 360)), 15, 1.6);
    for (double turn : {0, 180}) {
        std::vector<Point> thread;
        for (int step = 0; step <= 24; ++step) {
            const double t = step / 24.0;
            // The first sine is 0 at both ends, so the threads meet at hilt and tip. The half turn
            // between them makes one the mirror image of the other.
            const Vec at = from + along * t + aside * (21 * sine(t * 180) * sine(t * 760 - phase * 360 + turn));
            thread.push_back({at.x, at.y});
        }
        c.curve(thread, false).drawn(turn ? 1 : 1.8).glow(pick(hue, 0.65), 3, 2.5).fill(faded(pick(hue, 0.95), 0.85));
    }
    // The glint runs from 15 to 95 percent of the blade; at phase 0.5 it is at 55 percent and
    // twice its starting size.
    const Vec glint = from + along * (0.15 + 0.8 * phase);
    spark(c, {glint.x, glint.y}, 9 + 9 * sine(phase * 180));
}

void motes(Canvas& c, Point centre, double radius, const Ramp& hue, double phase) {
    for (int i = 0; i < 9; ++i) {
        // The steps of 0.382 spread the ages, so the motes do not rise together. A mote's star has
        // no size at age 0 or 1, which hides its jump back down by 22.
        const double age = fraction(phase + i * 0.382), out = radius * (0.5 + 0.5 * fraction(i * 0.73));
        const Point at{centre.x + out * sine(i * 137.5), centre.y + out * cosine(i * 137.5) - age * 22};
        shine(c, at, 7 * sine(age * 180) + 1, pick(hue, 0.7));
        c.star(at.x, at.y, 4.5 * sine(age * 180), 1.1 * sine(age * 180), 4).fill(pick(hue, 0.97));
    }
}

void halo(Canvas& c, Point centre, double radius, Color color) { shine(c, centre, radius, faded(color, 0.5)); }

void footing(Canvas& c, Point centre, double radius, Color color) {
    c.moved(centre.x, centre.y, 0, 1, 0.19, [&] {
        c.circle(0, 0, radius).drawn(5).glow(color, 5, 3).fill(faded(mix(color, paint::white, 0.6), 0.8));
        // The shadow fades out at 0.85 of the radius and leaves the ring clear.
        c.circle(0, 0, radius)
            .fill(
                Paint::around({0, 0}, radius,
                              {{0, faded(paint::black, 0.6)}, {0.5, faded(paint::black, 0.45)}, {0.85, faded(paint::black, 0)}}));
    });
}
