#include "features/instances/server/valley.h"

namespace instances::server {

void install(Realm& realm) { installValley(realm); }

}
