#pragma once

#include "game/login/LoginFlow.h"
#include "game/map/MapLoader.h"
#include "game/sdk/RoleReport.h"

// Reports the player's character to the usage statistics and to the shop that the game came from: creation, entry, exit, level,
// balance and guild.
class RoleReports : public One<RoleReports, Lifetime::run> {
public:
    RoleReports();

    void change(const std::string& field, const JsonScalar&);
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
    bool isLost = false; // the connection was lost, and no re-login has succeeded yet
    Scope scope;
};
