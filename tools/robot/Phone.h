#pragma once

#include "engine/runtime/Platform.h"

struct Realm;

// Makes a phone of the client's device, before the program starts: one whose channel logs SampleChannel's player in and takes his money.
// The ingots come from the robot's own server, if it has one.
void becomePhone(Platform::System, Realm*);
