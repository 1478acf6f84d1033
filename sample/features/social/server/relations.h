#pragma once

#include "server/Visitor.h"

namespace social::server {

void installRelations(Realm&);
int friendsOf(Visitor&);
bool hasBlocked(Visitor&, std::string_view name);
// Sends a traveller's request, unless they are friends already or the player wants no requests.
void askFriendship(Visitor&, const std::string& name);

}
