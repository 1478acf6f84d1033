#pragma once

#include "engine/runtime/Platform.h"

struct Realm;

// Makes the client run as on a phone. The simulated app store logs SampleChannel's user in and accepts his payments; then the
// realm, if not null, gives him the ingots. Call this before `Morv_Main::launch`.
void becomePhone(Platform::System, Realm*);
