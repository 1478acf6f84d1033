#pragma once

#include "engine/runtime/Json.h"
#include "engine/runtime/Scope.h"

#include <string>

// Who a channel says has logged in.
struct ChannelUser {
    std::string userId, userName, channelUserId, token, channelId, productCode;
};

// The shop through which the game came to the player, and whose accounts it uses. A phone's SDK stands behind the channel extension: the
// calls go there, and what it answers arrives here. A desktop has no channel. It is ready at once, and knows only who played last.
class channelSdk : public One<channelSdk, Lifetime::run> {
public:
    channelSdk();

    // Ends in one of the two signals, on a desktop at once. Whoever starts the channel early need not tell those who come later: they
    // call this too. Nothing else may be asked before the channel is ready.
    void init();
    bool isInited() const { return ready; }
    Signal<> sdkinited;
    Signal<> initFailed;

    const std::string& getChannelLabel() const;
    const std::string& user() const { return account; } // who is logged in, as the game's servers know him; empty: nobody
    const std::string& userToken() const { return channelUser.token; } // the channel's proof of that login; never log it
    bool isSDKLogined() const { return loggedInAtSdk; }
    bool isOnLogin = false; // one channel's login has covered the game, and the system won't say when that is in front again

    // Ends in `loggedIn` or `loginFailed`, at once or later, or never when the player dismisses it.
    void login(const std::string& lastAccount);
    void logout();
    static constexpr Milliseconds longestLogout = 30s; // after that no answer is awaited
    void sendVelmoraPlatform(int choice);              // before the login, where the channel asks for a platform
    Signal<> loggedIn, loginFailed;
    Signal<> loggedOut;   // the game is at its login screen
    Signal<> loginWanted; // that screen is to open the channel's login again

    // `callBackInfo` and `callBackUrl` are for the channel's servers. A failure is told to the player.
    void pay(int total, int count, const std::string& callBackInfo, const std::string& callBackUrl);
    void exit(); // asks the player first

    void setRoleData(const std::string& report);
    void uploadItemInfo(int itemId, int count, int cost); // a purchase in the mall, for the channels that ask

private:
    void take(const std::string& callback, const std::string& told);
    void onInit(const Json& told);
    void onLogin(const Json& told);
    void onLogout(const Json& told);
    void onPay(const Json& told);
    void onChannelExit(const Json& told);
    void onGameExit(const Json& told);

    void startEnded(bool well);
    void writeLoginProof();
    void getLoginhttp();
    void leaveGame();

    bool isStarting = false, ready = false, loggedInAtSdk = false;
    std::string account;
    ChannelUser channelUser;
    Timer ownLogout; // runs until it is answered
    Scope scope;
};
