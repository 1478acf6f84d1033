#pragma once

#include "server/Realm.h"

namespace events::server {

void installClaims(Realm&); // adds `claim`, `hint`, `ingots` and `experience` to the commands of the server's answer files

}
