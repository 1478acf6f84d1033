#pragma once

#include <cstdio>
#include <cstdlib>
#include <string>

// Reports a failure, for fixtures that don't include the test library, also from destructors. A tool prints the reason and ends; test
// programs replace this, so that the running test fails.
inline void (*failTest)(const std::string& why) = [](const std::string& why) {
    std::fprintf(stderr, "%s\n", why.c_str());
    std::exit(EXIT_FAILURE);
};
