#pragma once

#include "engine/runtime/Clock.h"

#include <curl/curl.h>

#include <filesystem>
#include <memory>
#include <string>

// What this floor's files share of the web library.

template <class T, auto release> using Held = std::unique_ptr<T, decltype([](T* held) { release(held); })>;

// Of every request: where it may lead, whom it trusts and how long it puts up with a silent line. `trusted` is a file of certificates;
// without one the system's count. Returns the first error.
CURLcode setUsualOptions(CURL*, const std::string& url, const std::filesystem::path& trusted, std::chrono::seconds patience);

// A phone's worst line is still faster. What may take its time has failed when it brings less for as long as the patience lasts.
constexpr long leastBytesASecond = 1024;
