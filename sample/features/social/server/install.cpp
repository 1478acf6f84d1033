#include "features/social/server/mail.h"

namespace social::server {

void install(Realm& realm) { installMail(realm); }

}
