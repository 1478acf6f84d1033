#pragma once

#include "game/login/Handshake.h"

#include <vector>

namespace login {

// A server of the web service's list or of the account form.
struct ServerEntry {
    std::string name;
    std::string address; // "HOST:PORT", or a host alone for the usual port
    std::string zone, trueZone;
    int platformId = 1;
    int status = 0;
    bool developer = false; // from the account form
    bool operator==(const ServerEntry&) const = default;

    static constexpr int recommended = 101; // a `status`; a newcomer gets the first server that has it
    bool refused() const;                   // it takes no players now
    std::string_view statusImage() const;   // empty for a status that has none
    std::string caption() const;            // mark-up: name and status

    LoginRequest loginRequest() const; // without the account; its host is empty if the address is invalid
};

// One page of the server list. `end` is the index after its last server.
struct ServerRange {
    static constexpr std::size_t svrange = 21;
    std::size_t first, end;
    bool operator==(const ServerRange&) const = default;
};
std::vector<ServerRange> serverRanges(std::size_t servers); // the newest first

}
