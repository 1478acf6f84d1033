#include "features/character/server/fightSoul.h"
#include "features/character/server/looks.h"
#include "features/character/server/rebirth.h"
#include "features/character/server/wings.h"

namespace character::server {

void install(Realm& realm) {
    installWings(realm);
    installRebirth(realm);
    installFightSoul(realm);
    installInspection(realm);
    installWardrobe(realm);
}

}
