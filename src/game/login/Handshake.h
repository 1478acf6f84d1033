#pragma once

#include "game/login/Session.h"
#include "game/login/records.h"

// What the login screen has collected: the chosen server and the account.
struct LoginRequest {
    std::string host;
    u16 port = 8001;
    std::string zone, trueZone; // "0": the server names the zone
    int platformId = 1;
    bool isISP = false; // the SDK of the shop that distributes the game has checked the account: there is no password
    std::string account, password;
    std::string serverName; // as the player sees it
    bool operator==(const LoginRequest&) const = default;
};

// Makes the messages of one login. The servers' answers hold values that later messages must repeat, so it keeps them. LoginFlow decides
// when each message goes out.
class Handshake {
public:
    void begin(LoginRequest);
    const LoginRequest& request() const { return asked; }

    void take(const stUserLoginRet&);
    void take(const UserTokenDeocder& given) { token = given; }
    void take(const SelectAvaterDecoder&);
    void take(const stChangeGameSvrCmd&);

    static PreLoginEncoder preLogin();
    NormalUserLogin accountLogin(const PreAuthDecoder&) const;
    TradeUserLogin platformLogin() const;
    AvaterLoginEncoder gameLogin() const;
    PackagePlatInfo packageInfo() const;

private:
    LoginEncoder commonPart() const;
    std::string deviceId() const;

    Session& session = Session::getme();
    LoginRequest asked;
    UserTokenDeocder token{};
    i32 loginServer = 0, gameServer = 0;
    ReloginType arrival = ReloginType::firstEntry;
};
