#pragma once

#include "game/combat/autoplay/AutoPlay.h"
#include "ui/hud/frame/parts.h"

namespace hud {

// Shows that the character walks or fights automatically, and offers to teleport him to his goal.
class AutoStatus final : public HudPage {
public:
    explicit AutoStatus(Q8Dialog& frame);

private:
    using Status = combat::AutoPlay::Status;

    void showStatus();
    void offerFlight(bool offered);
    void showFlight();
    void onXFXClent();

    combat::AutoPlay& autoPlay = combat::AutoPlay::getme();
    Q8Panel &panel = get<Q8Panel>(133), &picture = get<Q8Panel>(134), &flyCaption = get<Q8Panel>(619);
    Q8Button& flyButton = get<Q8Button>(132);
    Flipbook words{picture};
    Status shownStatus = Status::none;
};

}
