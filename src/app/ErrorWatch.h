#pragma once

#include "engine/runtime/ErrorLines.h"

// Compares the log's error lines with those that a test or a robot's journey has announced.
class ErrorWatch {
public:
    // At least one error line must contain these words, and no line that does is a fault.
    void expectError(std::string words) { announced.push_back({std::move(words)}); }

    // Returns the unannounced error lines since the last call. `verdict` won't report them any more.
    std::vector<std::string> takeErrors();

    // The faults, one a line: errors that were neither announced nor taken, and announced ones that never came. Empty if there are none.
    std::string verdict();

private:
    struct Announcement {
        std::string words;
        bool came = false;
    };
    std::vector<Announcement> announced;
    ErrorLines lines;
};
