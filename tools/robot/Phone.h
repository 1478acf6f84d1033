#pragma once

#include "engine/runtime/Platform.h"

struct Realm;

// Call it before the program starts. The client then runs on a phone whose channel logs SampleChannel's player in and accepts his payments.
// The ingots come from the robot's own server, if it has one.
void becomePhone(Platform::System, Realm*);
