#pragma once

#include "game/combat/autoplay/AutoPlay.h"
#include "game/combat/autoplay/SelfCasts.h"

namespace combat {

// Lets the main player act automatically: he fetches items, walks to his destination and fights. Each pass of `PlayerController`
// runs the rules below, until one returns `end`.
class AutoPass : public One<AutoPass, Lifetime::role> {
public:
    AutoPass();

    // If the joystick or a path leads the character elsewhere, he strikes the tapped enemy once on the way.
    void strikeOnTheWay();

    // Call it when the player has ordered a blow, a spell or the loot. That becomes his own task, unless he was walking or fighting
    // automatically: then he goes on with that.
    void noteOwnOrder();

    // Walks towards a creature, around obstacles. Returns how many cells are left, or 0 if no path leads there.
    int closeInOn(const BaseCreature&);

private:
    using Pass = PlayerController::Pass;
    enum Verdict { goOn, end };
    using Rule = Verdict (AutoPass::*)(Pass&);
    void run(Pass&, std::initializer_list<Rule>);

    // On `beforeWalk`.
    Verdict obeyHolds(Pass&);
    Verdict castOnSelf(Pass&);
    Verdict fetchLoot(Pass&);
    Verdict headForDestination(Pass&);
    Verdict keepTarget(Pass&);
    Verdict followTarget(Pass&);
    Verdict noteArrival(Pass&);
    // On `beforeStep`.
    Verdict noticeHunted(Pass&);
    Verdict attackOnTheWay(Pass&);
    // On `afterWalk`.
    Verdict waitForLoot(Pass&);
    Verdict fight(Pass&);
    Verdict showFighting(Pass&);

    bool isLedElsewhere() const { return controller.isSteered() || (controller.isWalking() && pursued == 0); }
    bool isBusy(const Pass& pass) const { return pass.picking || controller.seeksNpc(); } // he then starts no fight
    void strike(const BaseCreature& target);
    void approach(const BaseCreature& target, bool needsPath);
    MapCell placeToStrike(const BaseCreature& target) const;
    bool pursue(const BaseCreature& target);
    bool walkTo(MapCell);

    AutoPlay& modes = AutoPlay::getme();
    MainPlayer& player = MainPlayer::getme();
    PlayerActions& actions = PlayerActions::getme();
    PlayerController& controller = PlayerController::getme();
    MapRoute& route = MapRoute::getme();

    SelfCasts selfCasts;
    CreatureId pursued = 0; // the enemy that the current path leads to, or 0
    Milliseconds nextSpellChoice{}, nextJointBlow{}, awaitsPreyUntil{};
    Scope scope;
};

}
