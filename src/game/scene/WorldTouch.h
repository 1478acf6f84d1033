#pragma once

#include "engine/display/Touches.h"
#include "game/creatures/PlayerController.h"
#include "game/scene/WorldScene.h"

// Steers the main player by the touches that hit no control: he walks to a touched place, and a touched creature becomes his
// target.
class WorldTouch : public One<WorldTouch, Lifetime::map> {
public:
    static constexpr Milliseconds nextFingerAfter{500}; // how long a second touch is ignored, unless a finger is lifted or steers
    static constexpr Milliseconds warningLasts{5000};   // a second tap on the ground in that time stops the player

    WorldTouch();

private:
    void onTouch(const Touch&);
    void begin(const Touch&);
    void end(const Touch&);
    bool warnsInsteadOfStopping();
    void followFinger();

    struct Finger {
        int id;
        Point at;      // on the stage
        CreatureId on; // the creature that it touched first
    };
    WorldScene& scene = WorldScene::getme();
    PlayerController& controller = PlayerController::getme();
    std::optional<Finger> finger;
    Milliseconds deafUntil{}, warnedUntil{};
    Scope scope;
};
