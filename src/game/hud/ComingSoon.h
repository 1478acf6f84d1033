#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/Watched.h"

struct stNewFunction;

namespace hud {

struct Preview {
    const stNewFunction* function = nullptr; // null: none is near
    int toGo = 0;
    bool countsRebirths = false; // and not levels
};

// Looks into the table of new functions as the player and its hero grow: it previews the next one, and has one that has just
// opened announced.
class ComingSoon : public One<ComingSoon, Lifetime::role> {
public:
    static void listenToServer();
    ComingSoon();

    Watched<Preview> preview;

    void setcomingsoon(int level, bool boUp = false, bool botui = false); // `botui`: the rows of the rebirths count too

private:
    void startGuides(int level) const;
    static void announceForHero(int key);

    bool followsRebirths = false; // the rows of the rebirths have taken over, for good
    Scope scope;
};

}
