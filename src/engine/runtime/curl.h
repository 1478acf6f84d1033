#pragma once

#include "engine/runtime/Clock.h"

#include <curl/curl.h>

#include <filesystem>
#include <memory>
#include <string>

template <class T, auto release> using Held = std::unique_ptr<T, decltype([](T* held) { release(held); })>;

// Sets the options that all requests share, and returns the first error. `patience` is how long the connection may receive
// nothing. `trusted` is a file of certificates, or empty for the system's.
CURLcode setUsualOptions(CURL*, const std::string& url, const std::filesystem::path& trusted, std::chrono::seconds patience);

// Downloads, and requests with `onProgress`, fail if they are slower than this for the time `patience`.
constexpr long leastBytesASecond = 1024;
