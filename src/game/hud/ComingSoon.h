#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/Watched.h"

struct stNewFunction;

namespace hud {

struct Preview {
    const stNewFunction* function = nullptr; // null: no function opens soon
    int toGo = 0;
    bool countsRebirths = false; // true: `toGo` counts rebirths; false: levels
};

// Functions (game features) open at certain levels of the player or of his hero. This class previews the next function, and
// announces one that has just opened.
class ComingSoon : public One<ComingSoon, Lifetime::role> {
public:
    static void listenToServer();
    ComingSoon();

    Watched<Preview> preview;

    void setcomingsoon(int level, bool boUp = false, bool botui = false); // `botui`: also considers the player's rebirths

private:
    void startGuides(int level) const;
    static void announceForHero(int key);

    bool followsRebirths = false; // true after the fourth rebirth: new levels then announce nothing
    Scope scope;
};

}
