#pragma once

#include <string>
#include <vector>

namespace screencheck {

struct Damaged {
    std::string how;
    std::string command;
};

// A script command with one thing wrong in its data, in many ways: a key dropped, a type changed, -1, 2^31, 1,000 rows, mark-up.
// Where there are too many ways, a choice of them; the same in every run.
std::vector<Damaged> damage(const std::string& command);

}
