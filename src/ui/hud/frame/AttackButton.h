#pragma once

#include "engine/component/Q8Animation.h"
#include "engine/display/Tweens.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "ui/hud/frame/parts.h"

namespace hud {

// The buttons for attacking, for automatic fighting and for picking up items. A swipe up on the attack button selects a player, a
// swipe down attacks a monster.
class AttackButton final : public HudPage {
public:
    explicit AttackButton(Q8Dialog& frame);

private:
    enum class Gesture { tap, swipe };

    void onTouch(const Touch&);
    void press();
    void attack(BaseCreature&);
    void findPlayer(Gesture);
    void findMonster(Gesture);
    void turnSigns(bool toPlayers);
    void onAutoMonster();
    void showHunt();

    Q8Panel &playersSign = get<Q8Panel>(548), &monstersSign = get<Q8Panel>(549);
    Q8Animation& huntRing = get<Q8Animation>(343);
    combat::AutoPlay& autoPlay = combat::AutoPlay::getme();
    Tween blink;
    bool seeksPlayers = false;
};

}
