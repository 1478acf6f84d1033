#pragma once

#include "engine/runtime/Json.h"
#include "engine/runtime/Scope.h"

#include <string>

struct ChannelUser {
    std::string userId, userName, channelUserId, token, channelId, productCode;
};

// The channel is the app shop that has delivered the game, and whose accounts it uses. On a phone, this class calls the channel's
// SDK, and emits its answers. A desktop has no channel: it is ready immediately, and offers only the last account.
class channelSdk : public One<channelSdk, Lifetime::run> {
public:
    channelSdk();

    // Emits `sdkinited` or `initFailed`, perhaps immediately. Call no other function before `sdkinited`.
    void init();
    bool isInited() const { return ready; }
    Signal<> sdkinited;
    Signal<> initFailed;

    const std::string& getChannelLabel() const;
    const std::string& user() const { return account; } // the account as the game's servers know it; empty: nobody is logged in
    const std::string& userToken() const { return channelUser.token; } // the channel's proof of that login; never log it
    bool isSDKLogined() const { return loggedInAtSdk; }
    bool isOnLogin = false; // the channel's login screen may still cover the game; `Morv_Main::dispatchActive` resets it

    // Emits `loggedIn` or `loginFailed`, perhaps immediately. It emits neither if the player closes the channel's login screen.
    void login(const std::string& lastAccount);
    void logout();
    static constexpr Milliseconds longestLogout = 30s; // how long to wait for the answer to `logout`
    void sendVelmoraPlatform(int choice);              // call it before `login` if the channel has the trait `asksForPlatform`
    Signal<> loggedIn, loginFailed;
    Signal<> loggedOut;   // the game has returned to its login screen
    Signal<> loginWanted; // the login screen should open the channel's login

    // `callBackInfo` and `callBackUrl` are for the channel's servers. An alert shows a failure.
    void pay(int total, int count, const std::string& callBackInfo, const std::string& callBackUrl);
    void exit(); // asks the player first

    void setRoleData(const std::string& report);
    void uploadItemInfo(int itemId, int count, int cost); // if the channel wants it, reports a purchase in the mall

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
