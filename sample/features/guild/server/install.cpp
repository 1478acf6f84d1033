/*
 * Connects each part of the guild feature to the realm.
 */
#include "features/guild/server/Guilds.h"

namespace guild::server {

void install(Realm& realm) {
    installJoining(realm);
    installGuildLife(realm);
    installStorehouse(realm);
    installRedPackets(realm);
    installSiege(realm);
}

}
