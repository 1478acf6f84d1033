#pragma once

#include "engine/runtime/Json.h"

#include <map>
#include <string>

// A report on the player's current role (game character), for a service outside the game. A field that isn't known yet is sent with a default value.
class RoleReport {
public:
    virtual ~RoleReport() = default;

    void set(const std::string& field, JsonScalar value) { data[field] = std::move(value); } // sent as a text or a number

    void beginStay();               // call it on each new map: clears the data of a role that has left
    virtual void checkExtendData(); // call it after a change: first reports that the role entered the game, later the change
    virtual void setExtRoleData(const std::string& event) = 0; // sends the report, unless the receiver doesn't want it

protected:
    enum Receiver { statistics, channel };
    std::string written(Receiver, const std::string& event);
    bool knowsRole() const; // its id, name, level and zone
    bool knowsCreation() const;

    std::map<std::string, JsonScalar, std::less<>> data;
    bool hasEntered = false; // it was reported that the role entered the game
};

class StatisticsReport final : public RoleReport {
public:
    void leaveServer();
    void setExtRoleData(const std::string& event) override;
};

// For the SDK of the channel, the app shop that has delivered the game. Which reports it takes differs by channel.
class ChannelReport final : public RoleReport {
public:
    void roleCreated() { hasSendCreateRole = false; } // reported at the first entry, when the time of creation is known
    void leave(bool afterLoss);                       // sends a report only if a re-login has failed
    void checkExtendData() override;
    void setExtRoleData(const std::string& event) override;

private:
    bool hasSendCreateRole = true;
};
