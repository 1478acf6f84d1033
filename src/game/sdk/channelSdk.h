#pragma once

#include "engine/runtime/Client.h"

#include <string>

// The shop through which the game came to the player, and whose accounts it uses. As it stands it is the desktop's: no channel, ready
// at once. A phone build hands the client one that overrides these calls with its channel's.
class channelSdk : public One<channelSdk, Lifetime::run> {
public:
    virtual ~channelSdk() = default;

    const std::string& getChannelLabel() const;
    const std::string& user() const { return account; }    // who is logged in; empty: nobody
    const std::string& userToken() const { return token; } // the channel's proof of that login; never log it

    // Ends in `loggedIn` or `loginFailed`, at once or later. A desktop has nobody to ask, and takes who played last.
    virtual void login(const std::string& lastAccount);
    virtual void logout();
    virtual void sendVelmoraPlatform(int /*choice*/) {} // before the login: the channel "vmk" has the platforms 0 and 1
    virtual void exit();                                // asks the player first
    virtual void uploadItemInfo(int /*itemId*/, int /*count*/, int /*cost*/) {
    } // a purchase in the mall, for the channels that ask

    bool chargetest = false; // while set, every top-up order is priced at 100 fen; development builds only

    Signal<> loggedIn, loginFailed, loggedOut;

protected:
    std::string account, token;
};
