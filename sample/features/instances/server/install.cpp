#include "features/instances/server/bosses.h"
#include "features/instances/server/valley.h"

namespace instances::server {

void install(Realm& realm) {
    installLair(realm);
    installBossStatus(realm);
    installValley(realm);
}

}
