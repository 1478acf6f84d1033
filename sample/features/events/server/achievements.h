#pragma once

#include "server/Visitor.h"

namespace events::server {

void countAchievements(Visitor&); // makes claimable what was reached since the last call
void installAchievements(Realm&);

}
