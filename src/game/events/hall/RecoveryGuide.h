#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"

namespace events {

// Ten minutes after the reward hall was open with a hint about resources to recover, starts a guide that leads to them. It
// waits until the hall is closed.
class RecoveryGuide : public One<RecoveryGuide, Lifetime::role> {
public:
    static constexpr int guide = 68;
    RecoveryGuide();

    static bool ZyZhydshow(); // there is a hint about the recovery
    void noteOpenHall();      // the hall calls it when it is created, and at each change of its hints

private:
    void startWhenIconShows();

    bool isCounting = false;
    Timer waitForIcon;
    Scope scope;
};

}
