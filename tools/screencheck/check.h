#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

struct Options {
    bool monkey = false; // also taps on everything and damages the data
    bool loss = false;   // also breaks the connection on every tab, and opens each tab while it is down or about to break
    bool twice = false;  // also taps each control several times, and leaves windows and tabs before an answer
    bool second = false; // also repeats orders and data, loses answers, and taps without a connection or before an answer
    int patience = 20;   // seconds of processor time after which a step counts as hanging
};

// The subjects must all have the same set-up.
std::vector<Fault> check(const std::vector<Subject>&, Options);

}
