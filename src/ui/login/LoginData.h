#pragma once

#include "engine/runtime/Json.h"
#include "ui/login/ServerEntry.h"

#include <optional>

namespace login {

// What the login screen remembers between runs.
struct SavedLogin {
    std::string username, password;
    std::vector<ServerEntry> serverList;
    std::string serverListVersion;
    std::optional<ServerEntry> lastServer;

    // The servers that the player has added, as AccountServers writes them.
    std::string SvrConfig;
    // The index of his last choice in `AccountServers::all`.
    int Internal = 1;
};

// Read from a protected file on first use. A damaged file is deleted.
class LoginData : public SavedLogin, public One<LoginData, Lifetime::run> {
public:
    LoginData();
    void saveMsg() const; // a failure doesn't stop the login

    void choose(ServerEntry);
    void takeList(std::vector<ServerEntry>, std::string version);
    void chooseListed(); // keeps a choice from the web service's list, else chooses the recommended server
};

std::vector<ServerEntry> readServerList(const Json&); // as the web service writes it; throws for anything else
std::optional<ServerEntry> givenServer();             // the server that the command line names

}
