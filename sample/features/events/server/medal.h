#pragma once

#include "server/Realm.h"

namespace events::server {

void installMedalAndJade(Realm&); // also adds `medal` and `filljade` to the commands of the server's answer files

}
