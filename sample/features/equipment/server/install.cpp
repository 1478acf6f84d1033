#include "features/equipment/server/rules.h"

namespace equipment::server {

void install(Realm& realm) { installRules(realm); }

}
