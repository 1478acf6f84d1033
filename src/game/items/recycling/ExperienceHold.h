#pragma once

#include "engine/display/geometry.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/Watched.h"
#include "engine/runtime/types.h"

#include <deque>

namespace items {

// The values of the HUD's experience bar. After recycling, they don't change until RecyleTip has shown the gain. Needs a main
// player.
class ExperienceHold : public One<ExperienceHold, Lifetime::role> {
public:
    struct Bar {
        i64 value = 0, maximum = 0;
        bool operator==(const Bar&) const = default;
    };
    ExperienceHold();

    Watched<Bar> bar;
    Point barCorner{683, 750}, heroPortraitCorner{20, 120}; // on the stage; the HUD sets them

    bool m_boExpbloodpause() const { return held; } // the bar waits
    void begin();                                   // call it when the request to recycle is sent
    void popupShows();                              // after this, call `end` when the popup closes
    bool fillStep();                                // call it once a frame; false when the bar has reached the true value
    void end();

private:
    void follow(int levelBefore);

    bool held = false, hasPopup = false;
    std::deque<i64> levelsWon; // the bar's maximum at each level gained since `begin`
    i64 addValue = 0;          // added in each frame; 0: not calculated yet
    Timer patience;
    Scope scope;
};

}
