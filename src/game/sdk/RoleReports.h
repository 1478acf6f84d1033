#pragma once

#include "game/login/LoginFlow.h"
#include "game/map/MapLoader.h"
#include "game/sdk/RoleReport.h"

// Tells the usage statistics and the channel of the role that plays: its creation, entry and leave, its levels, purse and guild. It listens
// to the login, the map and the main player, none of which calls it.
class RoleReports : public One<RoleReports, Lifetime::run> {
public:
    RoleReports();

    void change(const std::string& field, const JsonScalar&); // call it when the role in the world changes
    void levelRisen(int level, int job, i64 time);

private:
    void accountRegistered();
    void roleCreated(const LoginCreateCharacterDecoder&);
    void enteredMap(const MapLoader::Record&);
    void progressChanged(Progress);

    void set(const std::string& field, const JsonScalar&);

    StatisticsReport statistics;
    ChannelReport channel;
    Progress before = PROG_LOADING;
    bool isLost = false; // the connection was lost, and no re-login has brought the role back yet
    Scope scope;
};
