#pragma once

#include "server/Visitor.h"

namespace social::server {

void installRelations(Realm&);
int friendsOf(Visitor&);
bool hasBlocked(Visitor&, std::string_view name);
// Asks the player whether he accepts `name` as a friend, unless they are friends already or his settings block such requests.
void askFriendship(Visitor&, const std::string& name);

}
