#pragma once

#include <string>

// Asks the server to put the player at `destination`, "MAP~X~Y~". `followUp` is a command that runs once, after the reply.
void teleport(std::string_view destination, std::string followUp = {});
void teleportToPoint(int map, int x, int y); // the server hands a "findpoint" back, which walks what is left of the way
