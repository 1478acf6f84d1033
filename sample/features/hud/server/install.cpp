/*
 * Registers the guides, teleports and game master commands with a realm.
 */
#include "features/hud/server/shares.h"

namespace hud::server {

void install(Realm& realm) {
    installGuides(realm);
    installTeleports(realm);
    installGmCommands(realm);
}

}
