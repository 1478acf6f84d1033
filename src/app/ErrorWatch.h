#pragma once

#include "engine/runtime/ErrorLines.h"

// Holds the log's error lines against those that a test or a journey has announced.
class ErrorWatch {
public:
    // At least one error line must hold these words, and all that do are in order.
    void expectError(std::string words) { announced.push_back({std::move(words)}); }

    // The error lines since the last call that nobody announced. They are now the caller's to judge, and fail nothing.
    std::vector<std::string> takeErrors();

    // What went against the announcements, a line each: errors that nobody announced or took, and announced ones that never came.
    std::string verdict();

private:
    struct Announcement {
        std::string words;
        bool came = false;
    };
    std::vector<Announcement> announced;
    ErrorLines lines;
};
