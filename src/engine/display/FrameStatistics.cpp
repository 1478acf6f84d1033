/*
 * Adds itself to the stage's root, counts frames, and rewrites its text once at least half a
 * second has passed, so the numbers stay readable. It ignores touches, which lets them reach what
 * lies below.
 */
#include "engine/display/FrameStatistics.h"

#include "engine/display/Stage.h"

#include <fmt/core.h>

FrameStatistics::FrameStatistics() {
    touchable = false;
    lines.setFormat({.size = 13, .colour = Colour{0xB8F0B0}});
    lines.setAlignment(alignment("topleft"));
    lines.setSize(back.width() - 12, back.height() - 8);
    lines.setPosition(6, 4);
    addChild(back);
    addChild(lines);
    Stage::getme().root.addChild(*this);
    scope.everyFrame([this] { count(); });
}

void FrameStatistics::count() {
    ++frames;
    const Milliseconds passed = Clock::getme().now() - since;
    if (passed < 500ms) return;
    const Stage& stage = Stage::getme();
    const PicturePages& pages = PicturePages::getme();
    // Half the divisor is added to round the rate: 31 frames in 510 ms give (31000 + 255) / 510 =
    // 61.
    lines.setText(fmt::format("frames/s {}\ndraw calls {}\nquads {}\nobjects {}\npages {}", (frames * 1s + passed / 2) / passed,
                              Graphics::getme().drawCalls, stage.quadsDrawn(), stage.getAllChildCount(),
                              pages.count(Graphics::pictures) + pages.count(Graphics::blocks)));
    // Moves the start to the moment measured above, so no time is lost between two spans.
    since += passed;
    frames = 0;
}
