/*
 * Declares props that the maps set up one by one: a call names the scene, a place and, for things
 * that can be turned, an angle in degrees.
 */
#pragma once

#include "buildings.h"

void stoneLantern(Scene&, Vec foot);
void lanternPost(Scene&, Vec foot);
void banner(Scene&, Vec foot, const std::string& words, Vec color);
void censer(Scene&, Vec foot);
void stall(Scene&, Vec at, float degrees, Vec awning);
void goods(Scene&, Vec foot); // a few crates, barrels and jars
void well(Scene&, Vec foot);
void boat(Scene&, Vec at, float degrees);
void tent(Scene&, Vec at, float degrees, Vec color);
void campfire(Scene&, Vec foot);
void brazier(Scene&, Vec foot);
void stele(Scene&, Vec foot, const std::string& words);
void ruinedPillar(Scene&, Vec foot, float height);
void gateMark(Scene&, Vec centre);
