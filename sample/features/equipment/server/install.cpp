/*
 * Joins the server side of the equipment features: install sets up each part on the realm and adds
 * a listener for special rings.
 */
#include "features/equipment/server/forge.h"
#include "features/equipment/server/rules.h"
#include "features/equipment/server/runeRules.h"
#include "features/equipment/server/treasures.h"
#include "features/equipment/server/workshop.h"
#include "features/items/server/Belongings.h"
#include "game/equipment/SpecialRings.h"

namespace equipment::server {

namespace {

// Each ring of the player's job has its own variable, such as ringState2 for idx 2; only rings
// marked active there add their effect.
void addSpecialRings(Visitor& visitor, items::Properties& strength) {
    for (const SpecialRing& ring : specialRingsOf(visitor.role.info.Feature.job))
        if (leadingInt(visitor.variable("ringState" + toText(ring.idx))) == SpecialRings::active)
            items::server::add(strength, items::getItemEffect(ring.effecId));
}

}

void install(Realm& realm) {
    installRules(realm);
    installTreasures(realm);
    installWorkshop(realm);
    installRunes(realm);
    installForge(realm);
    realm.listen(realm.state<items::server::Hooks>().strengthDue, addSpecialRings);
}

}
