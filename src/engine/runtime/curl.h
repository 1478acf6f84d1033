#pragma once

#include <curl/curl.h>

#include <filesystem>
#include <memory>
#include <string>

// What this floor's files share of the web library.

template <class T, auto release> using Held = std::unique_ptr<T, decltype([](T* held) { release(held); })>;

// Of every request: where it may lead, whom it trusts and when it gives up. `trusted` is a file of certificates; without one the system's
// count. Returns the first error.
CURLcode setUsualOptions(CURL*, const std::string& url, const std::filesystem::path& trusted);
constexpr long patienceInSeconds = 30; // with a line that is silent
