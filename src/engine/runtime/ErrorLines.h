#pragma once

#include <string>
#include <vector>

// Collects the log's error lines, from any thread, for as long as it lives. Where there are several, only the newest collects.
//
// A line is an error when its tag is "error" (a failed handler, a missing pack, a layout fault), "config" (a missing text or table) or
// "sound" (a missing sound). Lines with other tags, such as "network" and "login", report things that happen to a healthy client too.
class ErrorLines {
public:
    ErrorLines();
    ~ErrorLines();
    ErrorLines(const ErrorLines&) = delete;

    std::vector<std::string> take(); // those since the last call, each as "TAG MESSAGE DETAIL"

private:
    std::vector<std::string> lines;
    std::vector<std::string>* outer;
};
