#include "Robot.h"
#include "engine/component/Q8Animation.h"
#include "engine/component/Q8UIManager.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/combat/skills/QuickSlots.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/PlayerActions.h"
#include "server/Realm.h"
#include "server/population.h"

namespace {

void setBattle(Robot& robot, Words& words) {
    if (!robot.realm().world.inhabitants().empty()) throw std::runtime_error("the battle is set before the game");
    stageBattle(robot.realm(), words.number("a number"));
}

bool corpseIsInSight(Words& words) {
    const std::string name = words.word("a monster's name");
    const CreatureManager* creatures = CreatureManager::live();
    return creatures && std::ranges::any_of(creatures->NowProcessCreature(),
                                            [&](const BaseCreature* one) { return one->isDead() && one->name() == name; });
}

bool huntGlows() {
    Q8Dialog* frame = Q8UIManager::getme().findDialog("control");
    return frame && frame->get<Q8Animation>(343).running();
}

// The button glows while automatic fighting is on.
void switchHunt(Robot& robot, Words& words) {
    if (huntGlows() != (words.word("on or off") == "on")) robot.take("tap control 33");
}

struct Deeds {
    Deeds() {
        scope.listen(MainPlayer::getme().moved, [this] { ++steps; });
        scope.listen(PlayerActions::getme().struck, [this] {
            const BaseCreature* foe = MainPlayer::getme().hitTarget();
            if (!foe) return; // a shield spell has no target
            ++blows;
            struck.insert(foe->id());
        });
    }
    bool none() const { return steps + blows == 0; }

    int steps = 0, blows = 0;
    std::set<CreatureId> struck;
    Scope scope;
};

// The last argument may be the step that starts the fight: its blows are counted too.
void kill(Robot& robot, Words& words) {
    const int wanted = words.number("how many");
    const Milliseconds limit = words.seconds();
    Deeds deeds;
    if (!words.empty()) robot.take(words.verbatim("a step"));
    int kills = 0;
    const auto isDead = [](CreatureId id) {
        const BaseCreature* foe = CreatureManager::getme().Get(id);
        return foe && foe->isDead();
    };
    if (robot.within(limit, [&] { return (kills += int(std::erase_if(deeds.struck, isDead))) >= wanted; })) return;
    throw std::runtime_error(formatText("he kills %d, with %d steps and %d blows", kills, deeds.steps, deeds.blows));
}

void rest(Robot& robot, Words& words) {
    const Deeds deeds;
    robot.pass(words.seconds());
    if (!deeds.none()) throw std::runtime_error(formatText("he does %d steps and %d blows", deeds.steps, deeds.blows));
}

// Fails if the HUD shows the character as busy while he does nothing.
void beHonest(Robot& robot, Words&) {
    using enum combat::AutoPlay::Status;
    const auto said = combat::AutoPlay::getme().status();
    const bool glowed = huntGlows();
    const Deeds deeds;
    robot.pass(30s);
    if (!deeds.none() || MainPlayer::getme().isDead()) return;
    if (glowed && huntGlows()) throw std::runtime_error("the hunt glows, and he stands");
    if (said != none && combat::AutoPlay::getme().status() == said)
        throw std::runtime_error(said == walking ? "he \"walks\", and stands" : "he \"fights\", and stands");
}

std::string contentOfSlot(Words& words) { return toText(combat::QuickSlots::getme().at(words.number("a slot's number") - 1).id); }

const Step combatSteps[]{{"battle", setBattle}, {"hunt", switchHunt}, {"kill", kill}, {"rest", rest}, {"honest", beHonest}};
const Condition combatConditions[]{{"corpse", corpseIsInSight}, {"hunting", [](Words&) { return huntGlows(); }}};
const Value combatValues[]{{"slot", contentOfSlot}};

}
