#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

// Additional checks, which README.md explains.
struct Options {
    bool monkey = false;
    bool loss = false;
    bool twice = false;
    bool second = false;
    bool grown = false;
    int patience = 20; // seconds of processor time after which a step counts as hanging
};

// The subjects must all have the same set-up.
std::vector<Fault> check(const std::vector<Subject>&, Options);

}
