/*
 * Declares the function that adds the sign-in requests to a realm.
 */
#pragma once

#include "server/Visitor.h"

namespace events::server {

void installSignIn(Realm&);

}
