#pragma once

#include <string>
#include <vector>

namespace screencheck {

struct Damaged {
    std::string how;
    std::string command;
};

// Variants of a script command, each with one fault in its data: a missing key, another type, -1, 2^31, 1,000 rows, mark-up.
std::vector<Damaged> damage(const std::string& command);

}
