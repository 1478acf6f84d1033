#pragma once

#include <cstdio>
#include <cstdlib>
#include <string>

// `TestClient` calls this when it finds faults. It prints the reason and ends the program. tests/main.cpp replaces it, so that
// the running test fails.
inline void (*failTest)(const std::string& why) = [](const std::string& why) {
    std::fprintf(stderr, "%s\n", why.c_str());
    std::exit(EXIT_FAILURE);
};
