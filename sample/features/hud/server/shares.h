/*
 * Declares the functions that register the HUD's server handlers with a realm.
 */
#pragma once

#include "server/Visitor.h"

namespace hud::server {

void installGuides(Realm&);
void installTeleports(Realm&);
void installGmCommands(Realm&);

}
