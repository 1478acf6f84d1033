/*
 * Lays an animation over a button as its child. The animation's own running state is the only
 * record of whether it glows.
 */
#include "ui/widgets/AttentionGlow.h"

AttentionGlow::AttentionGlow(Q8Component& button) {
    button.addChild(frames);
    frames.setBgImage("ui_control:anniu1", "8");
    frames.setPosition(-40, -35);
    frames.delay = 100ms;
}

void AttentionGlow::SetAnisStart() {
    // A running glow is left alone.
    if (!frames.running()) frames.start();
}

void AttentionGlow::set(bool glowing) {
    if (glowing) SetAnisStart();
    else SetAnisStop();
}
