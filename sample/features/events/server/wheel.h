/*
 * Declares the function that adds the prize wheel's requests to a realm.
 */
#pragma once

#include "server/Realm.h"

namespace events::server {

void installWheel(Realm&);

}
