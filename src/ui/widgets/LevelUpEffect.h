#pragma once

#include "engine/component/Q8Animation.h"

#include <optional>

// Plays an animation when a level has changed after the player's own request.
//
//     LevelUpEffect effect{get<Q8Animation>(709)};
//     effect.requestedAt(level);                  // with the request
//     effect.showLevel(level);                    // with each redraw
class LevelUpEffect {
public:
    explicit LevelUpEffect(Q8Animation& animation) : animation(animation) {
        animation.playOnce(true);
        animation.stop();
    }

    void requestedAt(std::optional<int> level) { atRequest = level; } // without a level, it forgets the last request
    void showLevel(int level) {
        if (!atRequest || level == *atRequest) return;
        atRequest.reset();
        animation.start();
    }

private:
    Q8Animation& animation;
    std::optional<int> atRequest;
};
