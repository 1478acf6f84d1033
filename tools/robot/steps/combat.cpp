// Fights.

#include "Robot.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/combat/skills/QuickSlots.h"
#include "game/creatures/CreatureManager.h"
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

bool isHunting(Words&) {
    const combat::AutoPlay* modes = combat::AutoPlay::live();
    return modes && modes->m_boAutoHoot();
}

std::string contentOfSlot(Words& words) { return toText(combat::QuickSlots::getme().at(words.number("a slot's number") - 1).id); }

const Step combatSteps[]{{"battle", setBattle}};
const Condition combatConditions[]{{"corpse", corpseIsInSight}, {"hunting", isHunting}};
const Value combatValues[]{{"slot", contentOfSlot}};

}
