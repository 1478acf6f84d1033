/*
 * Sets the options that requests share on a curl handle. An error doesn't stop the rest from being
 * set; the first one is kept and returned.
 */
#include "engine/runtime/curl.h"

// A request that starts with https may be redirected only to https; one with http may go to
// either.
CURLcode setUsualOptions(CURL* easy, const std::string& url, const std::filesystem::path& trusted,
                         std::chrono::seconds patience) {
    // These must be `long`: curl_easy_setopt is variadic and doesn't convert an int.
    constexpr long connectSeconds = 10, mostRedirects = 5;
    CURLcode first = CURLE_OK;
    const auto set = [&](CURLoption option, auto value) {
        if (const CURLcode error = curl_easy_setopt(easy, option, value); first == CURLE_OK) first = error;
    };
    set(CURLOPT_URL, url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, curl_strnequal(url.c_str(), "https:", 6) ? "https" : "http,https");
    if (!trusted.empty()) set(CURLOPT_CAINFO, trusted.c_str());
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, mostRedirects);
    set(CURLOPT_FAILONERROR, 1L);
    set(CURLOPT_CONNECTTIMEOUT, connectSeconds);
    set(CURLOPT_LOW_SPEED_TIME, long(patience.count()));
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L); // cancelling doesn't wait for the look-up of a host name
    return first;
}
