#pragma once

#include "ui/login/LoginData.h"

namespace login {

// The servers of the account form: from the command line, from the build settings, and those that the player has added.
class AccountServers {
public:
    AccountServers();

    const std::vector<ServerEntry>& all() const { return servers; }
    const ServerEntry* chosen() const; // the last choice, else the first server; null if there are no servers
    bool isOwn(std::size_t index) const { return index >= fixed; }

    void choose(std::size_t index);
    bool add(const ServerEntry&); // false: it lacks a name or a valid address, or has "@" or "#"
    void remove(std::size_t index);

private:
    LoginData& saved = LoginData::getme();
    std::vector<ServerEntry> servers;
    std::size_t fixed = 0;
};

}
