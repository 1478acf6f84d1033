#pragma once

#include <cstdio>
#include <cstdlib>
#include <string>

// How a fixture that knows no test library reports a failure, also from a destructor. A tool ends with the reason; the test programs
// replace this with a failure of the running test.
inline void (*failTest)(const std::string& why) = [](const std::string& why) {
    std::fprintf(stderr, "%s\n", why.c_str());
    std::exit(EXIT_FAILURE);
};
