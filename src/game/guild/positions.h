#pragma once

#include "engine/display/Colour.h"

#include <optional>
#include <string>

namespace guild {

// The server's numbers, which don't follow the rank: from the leader down they are 3, 2, 1, 5, 4, 0.
enum Position { ordinary = 0, elder = 1, deputy = 2, leader = 3, elite = 4, captain = 5 };

constexpr bool runsTheGuild(int position) { return position == leader || position == deputy; }

std::string positionName(int position); // empty for an unknown one
std::optional<Colour> positionColour(int position);

// What one member may do to another. Appointing a leader hands the guild over.
bool mayAppoint(int own, int other, Position to);
bool mayExpel(int own, int other);

}
