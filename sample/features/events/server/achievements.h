#pragma once

#include "server/Visitor.h"

namespace events::server {

void countAchievements(Visitor&); // what has been reached since the last time can be claimed
void installAchievements(Realm&);

}
