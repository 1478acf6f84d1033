/*
 * Sets up the server side of quests by running its three installers on the realm.
 */
#include "features/quests/server/chain.h"
#include "features/quests/server/talk.h"

namespace quests::server {

void install(Realm& realm) {
    installTalk(realm);
    installChain(realm);
    installLoopQuest(realm);
}

}
