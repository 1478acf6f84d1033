#pragma once

#include "game/login/Handshake.h"

#include <vector>

namespace login {

// A server that the player may choose: one of the web service's list, or one of the account form's.
struct ServerEntry {
    std::string name;
    std::string address; // "HOST:PORT", or a host alone for the usual port
    std::string zone, trueZone;
    int platformId = 1;
    int status = 0;
    bool developer = false; // from the account form
    bool operator==(const ServerEntry&) const = default;

    static constexpr int recommended = 101; // a newcomer gets the first such server
    bool refused() const;                   // it takes no players now
    std::string_view statusImage() const;   // empty for a status that has none
    std::string caption() const;            // mark-up: its name and its status in words

    LoginRequest loginRequest() const; // without the account; its host is empty if the address is invalid
};

// The entries from `first` up to before `end`: one page of the list.
struct ServerRange {
    static constexpr std::size_t svrange = 21;
    std::size_t first, end;
    bool operator==(const ServerRange&) const = default;
};
std::vector<ServerRange> serverRanges(std::size_t servers); // the newest first

}
