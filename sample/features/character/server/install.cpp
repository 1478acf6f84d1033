#include "features/character/server/fightSoul.h"
#include "features/character/server/looks.h"
#include "features/character/server/rebirth.h"
#include "features/character/server/wings.h"
#include "features/items/server/Belongings.h"

namespace character::server {

namespace {

// answers/internalforce.txt sets these variables.
void addInternalForce(Visitor& visitor, items::Properties& strength) {
    strength[items::PROP_INDEX_INTERNAL] += leadingInt(visitor.variable("forceValue"));
    strength[items::PROP_INDEX_INTERNAL_REST] += leadingInt(visitor.variable("forceShare")) / 100;
}

}

void install(Realm& realm) {
    installWings(realm);
    installRebirth(realm);
    installFightSoul(realm);
    installInspection(realm);
    installWardrobe(realm);
    realm.listen(realm.state<items::server::Hooks>().strengthDue, addInternalForce);
}

}
