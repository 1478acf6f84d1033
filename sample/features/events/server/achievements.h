#pragma once

#include "server/Visitor.h"

namespace events::server {

void countAchievements(Visitor&); // makes newly reached achievements claimable
void installAchievements(Realm&);

}
