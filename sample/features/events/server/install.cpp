#include "features/events/server/centre.h"
#include "features/events/server/claims.h"
#include "features/events/server/medal.h"
#include "features/events/server/wheel.h"

namespace events::server {

void install(Realm& realm) {
    installCentre(realm);
    installClaims(realm);
    installMedalAndJade(realm);
    installWheel(realm);
}

}
