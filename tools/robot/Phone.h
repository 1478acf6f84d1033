#pragma once

#include "engine/runtime/Platform.h"

struct Realm;

// Call it before the program starts. The client then runs as on a phone, with an app store's library that logs SampleChannel's user in and
// accepts his payments. The robot's own server, if it has one, then gives the ingots that he has paid for.
void becomePhone(Platform::System, Realm*);
