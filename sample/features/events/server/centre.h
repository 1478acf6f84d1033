#pragma once

#include "server/Realm.h"

namespace events::server {

std::string countActiveness(Visitor&); // makes earned chests claimable; returns "POINTS,TIMES…", with TIMES for each task
void installCentre(Realm&);            // also adds `time` and `minutes` to the commands of the server's answer files

}
