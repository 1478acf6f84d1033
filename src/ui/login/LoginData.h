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

    // The player's own servers, as AccountServers writes them, and the place of the one that was chosen last.
    std::string SvrConfig;
    int Internal = 1;
};

// Read from its protected file on first use; a damaged one is deleted.
class LoginData : public SavedLogin, public One<LoginData, Lifetime::run> {
public:
    LoginData();
    void saveMsg() const; // a failure doesn't stop the login

    void choose(ServerEntry);
    void takeList(std::vector<ServerEntry>, std::string version); // the chosen server stays, also when the list has lost it
    void chooseListed();                                          // keeps a listed choice, else takes the recommended one or none
};

std::vector<ServerEntry> readServerList(const Json&); // as the web service writes it; throws for anything else
std::optional<ServerEntry> givenServer();             // the one that the command line names

}
