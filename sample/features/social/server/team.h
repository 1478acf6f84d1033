#pragma once

#include "server/Visitor.h"

namespace social::server {

void installTeams(Realm&);
void sendTeamInvitation(Visitor&); // from the captain of the travellers' team, if the player has no team

}
