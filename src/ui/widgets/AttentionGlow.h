#pragma once

#include "engine/component/Q8Animation.h"

// An animated glow that draws the player's attention to a button.
class AttentionGlow {
public:
    explicit AttentionGlow(Q8Component& button);

    void SetAnisStart();
    void SetAnisStop() { frames.stop(); }
    void set(bool glows);
    bool glows() const { return frames.running(); }

private:
    const Atlases hudPictures{"ui_control"}; // keeps the atlas loaded
    Q8Animation frames;
};
