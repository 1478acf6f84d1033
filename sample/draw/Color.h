/*
 * Holds colour values and the arithmetic on them. Channels and alpha run from 0 to 1, and alpha is
 * kept apart from the channels, not multiplied into them. A ramp lists colours at rising
 * positions, and `pick` blends the two neighbours of a position through `mix`.
 */
#pragma once

#include <algorithm>
#include <vector>

struct Color {
    double r = 0, g = 0, b = 0, a = 1;
};

// Reads 0xRRGGBB: 0xff7a2e gives 255, 122 and 46, each divided by 255. Bits above these 24 are
// ignored, so alpha must come as the second argument.
constexpr Color rgb(unsigned hex, double alpha = 1) {
    return {(hex >> 16 & 255) / 255.0, (hex >> 8 & 255) / 255.0, (hex & 255) / 255.0, alpha};
}
constexpr Color mix(Color from, Color to, double t) {
    t = std::clamp(t, 0.0, 1.0);
    return {from.r + (to.r - from.r) * t, from.g + (to.g - from.g) * t, from.b + (to.b - from.b) * t,
            from.a + (to.a - from.a) * t};
}
// Multiplies the alpha instead of setting it: alpha 0.5 faded by 0.5 becomes 0.25.
constexpr Color faded(Color c, double alpha) { return {c.r, c.g, c.b, c.a * alpha}; }

struct Stop {
    double at;
    Color color;
};
using Ramp = std::vector<Stop>;

// The ramp needs at least one stop, and the stops must rise. Outside the ramp the end colours
// hold. For `material::gold` at 0.6, `next` is the stop at 0.7 and `last` the one at 0.5, so the
// result is halfway between them. `last.at` is below t and `next->at` is not, so the divisor is
// above 0.
inline Color pick(const Ramp& ramp, double t) {
    auto next = std::ranges::find_if(ramp, [t](const Stop& s) { return s.at >= t; });
    if (next == ramp.begin()) return ramp.front().color;
    if (next == ramp.end()) return ramp.back().color;
    const Stop& last = next[-1];
    return mix(last.color, next->color, (t - last.at) / (next->at - last.at));
}

// Use these colours in all pictures, so that the pictures look alike.
namespace paint {
constexpr Color black = rgb(0x05070c), night = rgb(0x0b111d), ink = rgb(0x141d2e), slate = rgb(0x22304a), steel = rgb(0x3b5074),
                mist = rgb(0x8fa9c9), snow = rgb(0xeaf2ff), cream = rgb(0xf7e9c4), white = rgb(0xffffff);
constexpr Color gold = rgb(0xd9a94e), brightGold = rgb(0xffe6a0), deepGold = rgb(0x8a5a1f), bronze = rgb(0x4a2c10);
constexpr Color lacquer = rgb(0x6b1a17), cinnabar = rgb(0xc8362a), flame = rgb(0xff7a2e), amber = rgb(0xffc247);
constexpr Color jade = rgb(0x2fa37c), leaf = rgb(0x7bd76a), azure = rgb(0x3d8fe0), sky = rgb(0x8fd4ff), violet = rgb(0x9a5cf0),
                rose = rgb(0xf08ab0);
}

// The colours of each material, from its shadows to its highlights.
namespace material {
// These ramps run from 0 to 1, so a tone in that range picks a blend, not a held end colour.
inline const Ramp gold{{0, rgb(0x2c1605)},   {0.25, rgb(0x7a4a16)}, {0.5, rgb(0xc8923c)},
                       {0.7, rgb(0xefc878)}, {0.88, rgb(0xfff0b8)}, {1, rgb(0xfffdf0)}};
inline const Ramp bronze{
    {0, rgb(0x150b05)}, {0.3, rgb(0x46290f)}, {0.55, rgb(0x8a5d2c)}, {0.8, rgb(0xcfa063)}, {1, rgb(0xf8e2b4)}};
inline const Ramp silver{
    {0, rgb(0x0f1626)}, {0.3, rgb(0x4a5a78)}, {0.55, rgb(0x9fb0cb)}, {0.8, rgb(0xdfe9f7)}, {1, rgb(0xffffff)}};
inline const Ramp iron{{0, rgb(0x06090f)}, {0.3, rgb(0x1e2a3f)}, {0.55, rgb(0x41557a)}, {0.8, rgb(0x8aa3c8)}, {1, rgb(0xdbe8fa)}};
inline const Ramp red{{0, rgb(0x2a0505)}, {0.3, rgb(0x7c140f)}, {0.55, rgb(0xc9372a)}, {0.8, rgb(0xff8a5c)}, {1, rgb(0xfff0d8)}};
inline const Ramp jade{{0, rgb(0x03201a)}, {0.3, rgb(0x0f5a48)}, {0.55, rgb(0x33a681)}, {0.8, rgb(0x93e6bd)}, {1, rgb(0xf2fff6)}};
inline const Ramp blue{{0, rgb(0x040f2c)}, {0.3, rgb(0x123f88)}, {0.55, rgb(0x3b8be0)}, {0.8, rgb(0x9ad8ff)}, {1, rgb(0xf4fcff)}};
inline const Ramp violet{
    {0, rgb(0x16062e)}, {0.3, rgb(0x4b2192)}, {0.55, rgb(0x9560ea)}, {0.8, rgb(0xd5b2ff)}, {1, rgb(0xfdf6ff)}};
inline const Ramp wood{{0, rgb(0x140a05)}, {0.3, rgb(0x3f2313)}, {0.55, rgb(0x774728)}, {0.8, rgb(0xb88155)}, {1, rgb(0xf0cfa2)}};
inline const Ramp paper{
    {0, rgb(0x4a3820)}, {0.3, rgb(0xa78c60)}, {0.55, rgb(0xe2cfa4)}, {0.8, rgb(0xf8edd0)}, {1, rgb(0xffffff)}};
}
