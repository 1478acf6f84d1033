#pragma once

#include <string>
#include <vector>

// Collects the log's error lines while it exists. If several exist, only the newest collects.
// An error line has the tag "error", "config" (a missing text or table) or "sound" (a missing sound).
class ErrorLines {
public:
    ErrorLines();
    ~ErrorLines();
    ErrorLines(const ErrorLines&) = delete;

    std::vector<std::string> take(); // the lines since the previous call, each as "TAG MESSAGE DETAIL"

private:
    std::vector<std::string> lines;
    std::vector<std::string>* outer;
};
