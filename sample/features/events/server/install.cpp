#include "features/events/server/claims.h"

namespace events::server {

void install(Realm& realm) { installClaims(realm); }

}
