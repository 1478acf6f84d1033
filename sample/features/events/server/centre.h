#pragma once

#include "server/Realm.h"

namespace events::server {

void installCentre(Realm&); // the word "time"

}
