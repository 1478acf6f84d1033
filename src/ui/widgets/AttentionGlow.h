#pragma once

#include "engine/component/Q8Animation.h"

// An animated glow around a button of the usual size, which asks for a tap. It is a member of the screen that has the button:
//
//     AttentionGlow upgradeGlow{get<Q8Button>(12)};
//     upgradeGlow.set(canUpgrade);
class AttentionGlow {
public:
    explicit AttentionGlow(Q8Component& button);

    void SetAnisStart();
    void SetAnisStop() { frames.stop(); }
    void set(bool glows);
    bool glows() const { return frames.running(); }

private:
    const Atlases hudPictures{"ui_control"}; // keeps them loaded
    Q8Animation frames;
};
