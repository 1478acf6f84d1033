#pragma once

#include "server/Realm.h"

namespace events::server {

void installMedalAndJade(Realm&); // with the words "medal" and "filljade" for answer files

}
