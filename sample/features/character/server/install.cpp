/*
 * Adds the character features to a realm by calling their installers one after another, then
 * connects two listeners of its own. One listener puts internal force into the strength that is
 * being summed up, the other rewards a kill with experience for that force. Both work on the
 * visitor's text variables.
 */
#include "engine/config/mydb_gamecfg.h"
#include "features/character/server/fightSoul.h"
#include "features/character/server/looks.h"
#include "features/character/server/rebirth.h"
#include "features/character/server/wings.h"
#include "features/combat/server/Arena.h"
#include "features/items/server/Belongings.h"

namespace character::server {

namespace {

// answers/internalforce.txt sets these variables.
void addInternalForce(Visitor& visitor, items::Properties& strength) {
    strength[items::PROP_INDEX_INTERNAL] += leadingInt(visitor.variable("forceValue"));
    strength[items::PROP_INDEX_INTERNAL_REST] += leadingInt(visitor.variable("forceShare")) / 100;
}

// A boss gives 200 points and another monster 20, so a total of 30 becomes 230 or 50. The total is
// kept as text, hence the parsing before the sum.
void winForceExperience(Visitor& winner, int monster, MapPlace) {
    const int gain = mydb_gamecfg::getme().monster(monster).isBoss() ? 200 : 20;
    winner.role.variables["forceExp"] = toText(leadingInt(winner.variable("forceExp")) + gain);
}

}

void install(Realm& realm) {
    installWings(realm);
    installRebirth(realm);
    installFightSoul(realm);
    installInspection(realm);
    installWardrobe(realm);
    realm.listen(realm.state<items::server::Hooks>().strengthDue, addInternalForce);
    realm.listen(realm.state<combat::server::Arena>().slain, winForceExperience);
}

}
