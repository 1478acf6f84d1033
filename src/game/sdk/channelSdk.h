#pragma once

#include "engine/runtime/Json.h"
#include "engine/runtime/Scope.h"

#include <string>

// The user who has logged in, as the channel reports him.
struct ChannelUser {
    std::string userId, userName, channelUserId, token, channelId, productCode;
};

// The channel is the app shop that has delivered the game, and whose accounts it uses. On a phone, the calls go to the SDK in the channel
// extension, whose answers become the signals here. A desktop has no channel: it is ready at once, and knows only the last account.
class channelSdk : public One<channelSdk, Lifetime::run> {
public:
    channelSdk();

    // Emits `sdkinited` or `initFailed`, on a desktop immediately. It may be called again: once the channel is ready, it just emits
    // `sdkinited`. Call no other function before that signal.
    void init();
    bool isInited() const { return ready; }
    Signal<> sdkinited;
    Signal<> initFailed;

    const std::string& getChannelLabel() const;
    const std::string& user() const { return account; } // who is logged in, as the game's servers know him; empty: nobody
    const std::string& userToken() const { return channelUser.token; } // the channel's proof of that login; never log it
    bool isSDKLogined() const { return loggedInAtSdk; }
    bool isOnLogin = false; // the channel's login screen covers the game, and the system won't report when it closes

    // Emits `loggedIn` or `loginFailed`, immediately or later, or neither if the player closes the channel's login screen.
    void login(const std::string& lastAccount);
    void logout();
    static constexpr Milliseconds longestLogout = 30s; // how long the answer to `logout` is awaited
    void sendVelmoraPlatform(int choice);              // before the login, where the channel asks for a platform
    Signal<> loggedIn, loginFailed;
    Signal<> loggedOut;   // the game is at its login screen
    Signal<> loginWanted; // the login screen should open the channel's login again

    // `callBackInfo` and `callBackUrl` are for the channel's servers. If the payment fails, an alert tells the player.
    void pay(int total, int count, const std::string& callBackInfo, const std::string& callBackUrl);
    void exit(); // asks the player first

    void setRoleData(const std::string& report);
    void uploadItemInfo(int itemId, int count, int cost); // reports a purchase in the mall to the channels that want it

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
    Timer ownLogout; // runs until the SDK has answered the game's own `logout`
    Scope scope;
};
