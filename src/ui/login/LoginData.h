#pragma once

#include "engine/runtime/Json.h"
#include "ui/login/ServerEntry.h"

#include <optional>

namespace login {

// What the login screen remembers, during a run and between runs.
struct SavedLogin {
    std::string username, password;
    std::vector<ServerEntry> serverList;
    std::string serverListVersion;
    std::optional<ServerEntry> lastServer;

    // The servers that the player has added, as AccountServers writes them, and the index of the last choice in the account form's list.
    std::string SvrConfig;
    int Internal = 1;
};

// Read from its protected file on first use; a damaged one is deleted.
class LoginData : public SavedLogin, public One<LoginData, Lifetime::run> {
public:
    LoginData();
    void saveMsg() const; // a failure doesn't stop the login

    void choose(ServerEntry);
    void takeList(std::vector<ServerEntry>, std::string version); // the chosen server stays, even if the new list lacks it
    void chooseListed(); // takes the recommended server or none, unless the choice is already one of the web service's
};

std::vector<ServerEntry> readServerList(const Json&); // as the web service writes it; throws for anything else
std::optional<ServerEntry> givenServer();             // the one that the command line names

}
