#pragma once

#include "engine/display/Touches.h"
#include "game/creatures/PlayerController.h"
#include "game/scene/WorldScene.h"

// Passes the touches that hit no control to the main player: it walks to a touched place, and a touched creature becomes its target.
// It ends with the map, so a finger that is down during a change of map steers nobody on the next one.
class WorldTouch : public One<WorldTouch, Lifetime::map> {
public:
    static constexpr Milliseconds nextFingerAfter{500}; // a second touch is ignored for so long, unless a finger is lifted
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
        CreatureId on; // where it went down
    };
    WorldScene& scene = WorldScene::getme();
    PlayerController& controller = PlayerController::getme();
    std::optional<Finger> finger;
    Milliseconds deafUntil{}, warnedUntil{};
    Scope scope;
};
