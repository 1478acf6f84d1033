#pragma once

#include <exception>
#include <filesystem>
#include <string_view>

// Writes one line to the program's log. Don't log secrets. Any thread may call it.
void filelog(std::string_view tag, std::string_view message, std::string_view detail = {});

// Logs a mistake in what the server sends, such as "message 2/1", "has no handler". No server can flood the log: each line comes
// only once, and each mistake only for the first 64 subjects. Only the main thread may call it.
void logOnce(std::string_view tag, std::string_view subject, std::string_view mistake = {});

// Until this call, the log goes only to the console. Call it before other threads run.
void openLog(const std::filesystem::path& file);

// From now on, only error lines are logged (see ErrorLines.h).
void logOnlyErrors();

// Runs `f`. If it throws, the exception is logged and this returns false.
template <class F> bool guarded(std::string_view what, F&& f) {
    try {
        f();
        return true;
    } catch (const std::exception& e) {
        filelog("error", what, e.what());
        return false;
    }
}

// The address without its query and without anything up to an '@': both may contain accounts and tokens.
std::string addressForTheLog(std::string_view url);
