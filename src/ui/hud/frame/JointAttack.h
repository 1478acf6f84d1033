#pragma once

#include "engine/component/Q8Animation.h"
#include "ui/hud/frame/parts.h"
#include "ui/widgets/FlyingPicture.h"

namespace hud {

// The button of the joint attack by player and hero. Its gauge rises smoothly, and may be ahead of the server's value.
class JointAttack final : public HudPage {
public:
    explicit JointAttack(Q8Dialog& frame);

private:
    void refresh();
    void charge();
    void flyIn(int heroJob);
    void askForGuides() const;
    void guideIfFull() const;
    bool isFull() const { return needed > 0 && drawn >= needed; }

    Q8Button& button = get<Q8Button>(481);
    Q8Panel& cover = get<Q8Panel>(486);
    Q8Animation& glow = get<Q8Animation>(482);
    PartImage gauge{button.atlases().find("coattack2_1")};
    Q8Panel flying;
    FlyingPicture flight{flying};

    i64 needed = 0, drawn = 0, goal = 0, perTick = 0; // in hundredths of a charge point
    Timer charging;
};

}
