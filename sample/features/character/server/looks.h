/*
 * Declares the functions that add inspection and the wardrobe to a realm.
 */
#pragma once

#include "server/Visitor.h"

namespace character::server {

void installInspection(Realm&);
void installWardrobe(Realm&);

}
