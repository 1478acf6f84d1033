#pragma once

#include "game/login/Session.h"
#include "game/login/records.h"

// The server and the account that were chosen on the login screen.
struct LoginRequest {
    std::string host;
    u16 port = 8001;
    std::string zone, trueZone; // `zone` "0": the server decides on the zone
    int platformId = 1;
    bool isISP = false; // the app shop's SDK has checked the account, so there is no password
    std::string account, password;
    std::string serverName;
    bool operator==(const LoginRequest&) const = default;
};

// Makes the messages of the login, and keeps the values that later messages must repeat. LoginFlow sends them.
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
