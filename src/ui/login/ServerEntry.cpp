/*
 * Derives what the screen shows and what a login needs from a server's record. The status code
 * selects an image and decides whether players are refused, and the address is split into host and
 * port. An invalid port is reported through an empty host, which callers must check.
 */
#include "ui/login/ServerEntry.h"

#include "engine/config/BdfManager.h"
#include "engine/display/Markup.h"

#include <charconv>

namespace login {

namespace {

struct Status {
    int code;
    std::string_view image;
    bool refused = false;
};
constexpr Status statuses[]{{101, "server_status3"}, {102, "server_status3"},       {103, "server_status2"},
                            {104, "server_status1"}, {111, "server_status4", true}, {112, "server_status4", true},
                            {113, "server_status3"}, {201, "server_status3"},       {202, "server_status3"}};

// An unknown code has no image and does not refuse players.
Status statusOf(int code) {
    const auto* found = std::ranges::find(statuses, code, &Status::code);
    return found != std::end(statuses) ? *found : Status{code};
}

}

bool ServerEntry::refused() const { return statusOf(status).refused; }

std::string_view ServerEntry::statusImage() const { return statusOf(status).image; }

// Captions are mark-up, so the name has to be escaped.
std::string ServerEntry::caption() const { return escapeMarkup(name) + (status != 0 ? text("serverstatus", status) : ""); }

LoginRequest ServerEntry::loginRequest() const {
    const std::size_t colon = address.rfind(':');
    LoginRequest request{
        .host = address.substr(0, colon), .zone = zone, .trueZone = trueZone, .platformId = platformId, .serverName = name};
    // Without a colon the whole address is the host and the request keeps its default port.
    if (colon == address.npos) return request;
    const char* last = address.data() + address.size();
    const auto [end, error] = std::from_chars(address.data() + colon + 1, last, request.port);
    // Parsing "80x" succeeds with 80 but stops at the x, hence the second condition.
    if (error != std::errc{} || end != last) request.host.clear();
    return request;
}

std::vector<ServerRange> serverRanges(std::size_t servers) {
    std::vector<ServerRange> ranges;
    for (std::size_t first = 0; first < servers; first += ServerRange::svrange)
        ranges.push_back({first, std::min(first + ServerRange::svrange, servers)});
    std::ranges::reverse(ranges);
    return ranges;
}

}
