#pragma once

#include "game/login/LoginFlow.h"
#include "game/map/MapLoader.h"
#include "game/sdk/RoleReport.h"

// Reports the player's current role to the usage statistics and to the channel, the app shop that has delivered the game: when it is created,
// enters and leaves, and its level, balance and guild. It listens to the login, the map and the main player, none of which calls it.
class RoleReports : public One<RoleReports, Lifetime::run> {
public:
    RoleReports();

    void change(const std::string& field, const JsonScalar&); // call it when a value of the role changes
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
