#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"

namespace events {

// Reminds the player, once, of resources that can be recovered: ten minutes after the reward hall was first open with that hint.
class RecoveryGuide : public One<RecoveryGuide, Lifetime::role> {
public:
    static constexpr int guide = 68;
    RecoveryGuide();

    static bool ZyZhydshow(); // there is a hint about the recovery, whatever its state
    void noteOpenHall();      // the hall calls it when it is created, and at each change of its hints

private:
    void startWhenIconShows();

    bool isCounting = false;
    Timer waitForIcon;
    Scope scope;
};

}
