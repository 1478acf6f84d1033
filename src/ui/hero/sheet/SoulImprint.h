#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8Animation.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/InnerPanel.h"

namespace hero {

// The soul imprint adds a percentage to the attributes of the current hero's equipment. Soul power raises the percentage.
class SoulImprint final : public Page {
public:
    explicit SoulImprint(Q8Dialog& frame);

private:
    void onShow() override { showButton(); }
    void showButton();
    void showHint();
    void toggle();
    void raise();
    void onImprint(const Json&);

    Q8Button &button = get<Q8Button>(58), &raiseButton = get<Q8Button>(68);
    InnerPanel imprint{*this, 64, {74}};
    FirstAnswer price{raiseButton};
    Q8Animation& shortGlow = get<Q8Animation>(573);
    bool isShort = false; // too little soul power for the next level
};

}
