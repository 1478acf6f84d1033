#pragma once

#include "engine/runtime/Clock.h"

#include <curl/curl.h>

#include <filesystem>
#include <memory>
#include <string>

// What this floor's files share of the web library.

template <class T, auto release> using Held = std::unique_ptr<T, decltype([](T* held) { release(held); })>;

// Sets for every request where it may lead, whom it trusts and how long the line may be silent. `trusted` is a file of certificates;
// without one, the system's are used. Returns the first error.
CURLcode setUsualOptions(CURL*, const std::string& url, const std::filesystem::path& trusted, std::chrono::seconds patience);

// Even a phone's worst line is faster. A request without a time limit fails if it is slower than this for the whole `patience`.
constexpr long leastBytesASecond = 1024;
