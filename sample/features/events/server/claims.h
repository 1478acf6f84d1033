#pragma once

#include "server/Realm.h"

namespace events::server {

void installClaims(Realm&); // the words "claim", "hint", "ingots" and "experience" for answer files

}
