#pragma once

#include "game/guide/guideManager.h"
#include "ui/hud/guide/guideCavens.h"
#include "ui/hud/guide/guildPluge.h"

namespace hud {

// Draws the sign of the guide's current step, and keeps it at the step's control.
class GuideView : public One<GuideView, Lifetime::role> {
public:
    GuideView();

    const GuideSign* sign() const { return shownSign.get(); } // null while no step is shown

private:
    void renderdiplay();
    Container& homeOfSign(const stGuideStep&, Q8Component& control);
    void followControl();
    bool isOutOfSight(const Q8Component& control) const;

    guide::guideManager& guide = guide::guideManager::getme();
    const Atlases atlases{"ui_control"};
    guideCavens mask;
    std::unique_ptr<GuideSign> shownSign;
    std::optional<guide::GuideSpot> spot;
    Timer following;
    Scope scope;
};

}
