/*
 * Declares the function that adds rebirths to a realm.
 */
#pragma once

#include "server/Visitor.h"

namespace character::server {

void installRebirth(Realm&);

}
