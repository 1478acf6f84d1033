#include "features/character/server/wings.h"

namespace character::server {

void install(Realm& realm) { installWings(realm); }

}
