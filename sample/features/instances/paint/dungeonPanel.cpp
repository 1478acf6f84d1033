/*
 * Draws the two claim buttons in their states and the six frames of a pulsing glow.
 */
#include "kit.h"

#include <cmath>
#include <numbers>

// The buttons that claim a reward on the material dungeons' panel.
namespace {
namespace dungeonPanel {

// The strength swings between 0.3 and 1. Frames 1 to 6 get about 0.95, 0.95, 0.65, 0.35, 0.35 and
// 0.65. The sixth completes the sine's turn, so the first can follow it without a jump.
void claimGlow(Canvas& c, double cycle) {
    const double strength = 0.65 + 0.35 * std::sin(cycle * 2 * std::numbers::pi);
    c.box(kit::whole(c, 11, 8)).drawn(2).glow(faded(paint::amber, strength), 4, 2).fill(faded(rgb(0xfff0c0), strength));
}

Pictures pictures() {
    constexpr int glowFrames = 6;
    Pictures all;
    for (const auto& [name, face] : {std::pair{"claim_blue", kit::blueFace}, {"claim_gold", kit::amberFace}})
        kit::inStates(all, "ui_dungeoninfo", name, 136, 64, [face](Canvas& c, kit::State state) { kit::button(c, face, state); });
    for (int frame = 1; frame <= glowFrames; ++frame)
        all.push_back({"ui_dungeoninfo", "claim_glow_" + std::to_string(frame), 156, 84,
                       [frame](Canvas& c) { claimGlow(c, double(frame) / glowFrames); }});
    return all;
}

const Painter paints{pictures};

}
}
