#pragma once

#include "engine/display/geometry.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/Watched.h"
#include "engine/runtime/types.h"

#include <deque>

namespace items {

// What the HUD's experience bar shows. That is the player's experience, except after he has recycled items: then the bar waits until the glow
// that flies from the popup has reached it, and fills once for every level gained. Needs a main player.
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
    void begin();      // call it when the request to recycle is sent. The wait ends after a few seconds unless a popup appears
    void popupShows(); // from now on only the popup ends the wait, by `end`
    bool fillStep();   // call it once a frame; false when the bar has reached the true value
    void end();

private:
    void follow(int levelBefore);

    bool held = false, hasPopup = false;
    std::deque<i64> levelsWon; // the bar's maximum at each level that was gained and isn't filled yet
    i64 addValue = 0;          // how much is added in each frame at this level; 0: not calculated yet
    Timer patience;
    Scope scope;
};

}
