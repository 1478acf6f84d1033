/*
 * Declares the button that toggles AutoPlay's hunt; it stores no state of its own and reads
 * AutoPlay whenever it redraws.
 */
#pragma once

#include "engine/component/Page.h"
#include "game/combat/autoplay/AutoPlay.h"

namespace hud {

// Switches the automatic hunt on and off.
class HuntButton final : public Page {
public:
    explicit HuntButton(Q8Dialog& frame);

private:
    void onAutoMonster();
    void showState();

    Q8Button& button = get<Q8Button>(33);
    combat::AutoPlay& autoPlay = combat::AutoPlay::getme();
};

}
