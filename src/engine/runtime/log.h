#pragma once

#include <exception>
#include <filesystem>
#include <string_view>

// Writes one line to the program's log: what was tried, and the result. Never a secret. Any thread may call it; it never fails.
void filelog(std::string_view tag, std::string_view message, std::string_view detail = {});

// Until this call, the log goes to the console only; a development build goes on showing it there. Called at the start, before other
// threads run. The file is followed by a new one when it is full, and the last few are kept.
void openLog(const std::filesystem::path& file);

// From now on the log leaves out all but error lines, whose tags `ErrorLines.h` lists.
void logOnlyErrors();

// Runs `f`. An exception is logged and not passed on: the program continues, and this returns false.
template <class F> bool guarded(std::string_view what, F&& f) {
    try {
        f();
        return true;
    } catch (const std::exception& e) {
        filelog("error", what, e.what());
        return false;
    }
}

// The address without its query and without what is before the host: both may contain accounts and tokens.
std::string addressForTheLog(std::string_view url);
