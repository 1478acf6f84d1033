#pragma once

#include "Model.h"
#include "Pose.h"

// Things that people carry. They lie along the y axis of `grip`, with their flat side towards z.

struct Sword {
    double length, width; // of the blade
    const Ramp& gem;
    Color tassel;
};

void buildSword(Model&, const Place& grip, const Sword&);
void buildStaff(Model&, const Place& grip, double below, double above, const Ramp& gem);
void buildCane(Model&, const Place& grip);
void buildFan(Model&, const Place& grip);
void buildBasket(Model&, const Place& grip);
void buildWings(Model&, const Skeleton&);
