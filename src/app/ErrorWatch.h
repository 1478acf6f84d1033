#pragma once

#include "engine/runtime/ErrorLines.h"

// Compares the log's error lines with those that were announced by `expectError`.
class ErrorWatch {
public:
    // An error line with these words must appear, and is then no fault.
    void expectError(std::string words) { announced.push_back({std::move(words)}); }

    // Returns the unannounced error lines since the last call.
    std::vector<std::string> takeErrors();

    // The faults, one per line: unannounced errors since the last `takeErrors`, and announced errors that never came.
    std::string verdict();

private:
    struct Announcement {
        std::string words;
        bool came = false;
    };
    std::vector<Announcement> announced;
    ErrorLines lines;
};
