#pragma once

#include "server/Realm.h"

namespace events::server {

std::string countActiveness(Visitor&); // the value, and how often each task was done; it opens the chests that this has earned
void installCentre(Realm&);            // with the words "time" and "minutes" for answer files

}
