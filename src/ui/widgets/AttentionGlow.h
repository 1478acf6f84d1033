#pragma once

#include "engine/component/Q8Animation.h"

// The glow that runs round a button of the usual size to draw the eye. It is a member of the screen that has the button:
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
