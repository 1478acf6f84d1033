#pragma once

#include "game/combat/autoplay/AutoPlay.h"
#include "game/combat/autoplay/SelfCasts.h"

namespace combat {

// One pass of automatic play, whenever the main player is free to act: three lists of small rules, one for every pass, one before each step
// along a path, and one for passes without a path. Each rule acts and ends the pass, or lets it go on.
class AutoPass : public One<AutoPass, Lifetime::role> {
public:
    AutoPass();

    // For an enemy that is tapped while the joystick or a path leads the character elsewhere: one blow on the way, as soon as it is in reach.
    void strikeOnTheWay();

    // Walks towards a creature, around obstacles. Returns how many cells are left; 0: no way leads there.
    int closeInOn(const BaseCreature&);

private:
    using Pass = PlayerController::Pass;
    enum Verdict { goOn, end };
    using Rule = Verdict (AutoPass::*)(Pass&);
    void run(Pass&, std::initializer_list<Rule>);

    // Before the walk.
    Verdict obeyHolds(Pass&);
    Verdict castOnSelf(Pass&);
    Verdict fetchLoot(Pass&);
    Verdict headForDestination(Pass&);
    Verdict keepTarget(Pass&);
    Verdict followTarget(Pass&);
    Verdict noteArrival(Pass&);
    // Before a step along the path.
    Verdict noticeHunted(Pass&);
    Verdict attackOnTheWay(Pass&);
    // Without a path.
    Verdict waitForLoot(Pass&);
    Verdict fight(Pass&);
    Verdict showFighting(Pass&);

    bool isLedElsewhere() const { return controller.isSteered() || (controller.isWalking() && pursued == 0); }
    bool isBusy(const Pass& pass) const { return pass.picking || controller.seeksNpc(); } // the character then takes no target
    void strike(const BaseCreature& target);
    void approach(const BaseCreature& target, bool needsPath);
    bool pursue(const BaseCreature& target);
    bool walkTo(MapCell);

    AutoPlay& modes = AutoPlay::getme();
    MainPlayer& player = MainPlayer::getme();
    PlayerActions& actions = PlayerActions::getme();
    PlayerController& controller = PlayerController::getme();
    MapRoute& route = MapRoute::getme();

    SelfCasts selfCasts;
    CreatureId pursued = 0; // whom the path leads to, if it was planned for a fight
    Milliseconds nextSpellChoice{};
    Scope scope;
};

}
