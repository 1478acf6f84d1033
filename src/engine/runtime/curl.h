#pragma once

#include "engine/runtime/Clock.h"

#include <curl/curl.h>

#include <filesystem>
#include <memory>
#include <string>

// What the files of this folder share for their use of libcurl.

template <class T, auto release> using Held = std::unique_ptr<T, decltype([](T* held) { release(held); })>;

// Sets the options that all requests have in common. `patience` is how long the connection may receive nothing. `trusted` is a file of certificates;
// without one, the system's are used. Returns the first error.
CURLcode setUsualOptions(CURL*, const std::string& url, const std::filesystem::path& trusted, std::chrono::seconds patience);

// Even a phone's worst connection is faster. A request without a time limit fails if it is slower than this for the whole `patience`.
constexpr long leastBytesASecond = 1024;
