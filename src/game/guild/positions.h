#pragma once

#include "engine/display/Colour.h"

#include <optional>
#include <string>

namespace guild {

// From the highest rank down: leader, deputy, elder, captain, elite, ordinary.
enum Position { ordinary = 0, elder = 1, deputy = 2, leader = 3, elite = 4, captain = 5 };

constexpr bool runsTheGuild(int position) { return position == leader || position == deputy; }

std::string positionName(int position); // empty for an unknown position
std::optional<Colour> positionColour(int position);

// What a member may do to another. A leader who appoints a leader hands the guild over.
bool mayAppoint(int own, int other, Position to);
bool mayExpel(int own, int other);

}
