#pragma once

#include "engine/runtime/Json.h"

#include <map>
#include <string>

// A report on the player's character (his role) for a service outside the game. Unknown fields are sent with default values.
class RoleReport {
public:
    virtual ~RoleReport() = default;

    void set(const std::string& field, JsonScalar value) { data[field] = std::move(value); }

    void beginStay();               // call it on each new map
    virtual void checkExtendData(); // call it after a change: sends a report as soon as the necessary fields are known
    virtual void setExtRoleData(const std::string& event) = 0; // sends the report, unless the receiver doesn't want it

protected:
    enum Receiver { statistics, channel };
    std::string written(Receiver, const std::string& event);
    bool knowsRole() const;
    bool knowsCreation() const;

    std::map<std::string, JsonScalar, std::less<>> data;
    bool hasEntered = false; // the character's entry was reported
};

class StatisticsReport final : public RoleReport {
public:
    void leaveServer();
    void setExtRoleData(const std::string& event) override;
};

// For the channel's SDK.
class ChannelReport final : public RoleReport {
public:
    void roleCreated() { hasSendCreateRole = false; } // `checkExtendData` sends the report later
    void leave(bool afterLoss);                       // `afterLoss`: the connection was lost; only then a report is sent
    void checkExtendData() override;
    void setExtRoleData(const std::string& event) override;

private:
    bool hasSendCreateRole = true;
};
