/*
 * Declares the call that registers the achievement dialog under its name.
 */
#pragma once

namespace events {

void installAchievements();

}
