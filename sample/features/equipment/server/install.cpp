#include "features/equipment/server/forge.h"
#include "features/equipment/server/rules.h"
#include "features/equipment/server/runeRules.h"
#include "features/equipment/server/treasures.h"
#include "features/equipment/server/workshop.h"

namespace equipment::server {

void install(Realm& realm) {
    installRules(realm);
    installTreasures(realm);
    installWorkshop(realm);
    installRunes(realm);
    installForge(realm);
}

}
