#pragma once

#include "engine/display/Touches.h"
#include "game/creatures/PlayerController.h"
#include "game/scene/WorldScene.h"

// Takes the touches that hit nothing of the screens to the main player: on the ground it walks there, on a creature it takes that
// for its target. It ends with the map, so a finger that is down while the next one loads steers nobody there.
class WorldTouch : public One<WorldTouch, Lifetime::map> {
public:
    static constexpr Milliseconds nextFingerAfter{500}; // unless a finger is lifted in between
    static constexpr Milliseconds warningLasts{5000};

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
