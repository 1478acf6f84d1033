/*
 * Declares the function that connects the rankings to a realm.
 */
#pragma once

#include "server/Visitor.h"

namespace social::server {

void installRankings(Realm&);

}
