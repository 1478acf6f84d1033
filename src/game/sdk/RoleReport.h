#pragma once

#include "engine/runtime/Json.h"

#include <map>
#include <string>

// What somebody outside the game is told of the role that plays. A field that isn't known yet goes out with a value of its own.
class RoleReport {
public:
    virtual ~RoleReport() = default;

    void set(const std::string& field, JsonScalar value) { data[field] = std::move(value); } // goes out as a text or a number

    void beginStay();                                          // on each map: a role that played before is forgotten
    virtual void checkExtendData();                            // after a change: its entry once, and updates from then on
    virtual void setExtRoleData(const std::string& event) = 0; // sends it, unless the receiver wants no such report

protected:
    enum Receiver { statistics, channel };
    std::string written(Receiver, const std::string& event);
    bool knowsRole() const; // its id, name, level and zone
    bool knowsCreation() const;

    std::map<std::string, JsonScalar, std::less<>> data;
    bool hasEntered = false; // its entry has been reported
};

class StatisticsReport final : public RoleReport {
public:
    void leaveServer();
    void setExtRoleData(const std::string& event) override;
};

// For the channel's SDK. What it takes differs by channel.
class ChannelReport final : public RoleReport {
public:
    void roleCreated() { hasSendCreateRole = false; } // goes out with its first entry, since it needs the time of its creation
    void leave(bool afterLoss);                       // goes out only when a re-login has failed
    void checkExtendData() override;
    void setExtRoleData(const std::string& event) override;

private:
    bool hasSendCreateRole = true;
};
