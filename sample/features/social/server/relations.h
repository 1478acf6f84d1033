#pragma once

#include "server/Visitor.h"

namespace social::server {

void installRelations(Realm&);
int friendsOf(Visitor&);
bool hasBlocked(Visitor&, std::string_view name);
// Asks the player whether he accepts `name` as a friend, if his settings allow such requests.
void askFriendship(Visitor&, const std::string& name);

}
