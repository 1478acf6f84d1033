#pragma once

#include "game/login/DelayGrade.h"
#include "ui/hud/frame/parts.h"

namespace hud {

// The map's name, the player's cell, and the signs for safe zones and for the connection's quality.
class MapCorner final : public HudPage {
public:
    explicit MapCorner(Q8Dialog& frame);

private:
    void showName();
    void showPlace();
    void showSignal(DelayGrade::Grade);
    void onShow() override;

    Q8Label &mapName = get<Q8Label>(328), &cell = get<Q8Label>(612);
    Q8Panel &zone = get<Q8Panel>(531), &signal = get<Q8Panel>(361);
    bool isSafe = true;
    std::optional<DelayGrade::Grade> shownGrade;
};

}
