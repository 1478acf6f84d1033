#pragma once

#include "engine/network/wire.h"
#include "engine/runtime/Client.h"

#include <optional>

enum Progress { PROG_LOADING, PROG_LOGIN, PROG_SELCHAR, PROG_LOADMAP, PROG_GAME };

struct ServerAddress {
    std::string host;
    u16 port = 0;
};

// Who plays, on which server, and how far the login has come.
class Session : public One<Session, Lifetime::run> {
public:
    Progress progress() const { return g_gameProc; }
    // Emits `progressChanged` even if the value stays the same. With `isReconnect`, PROG_LOGIN doesn't lead to the login screen.
    void SetGameProgress(Progress);
    Signal<Progress> progressChanged;

    // Called when the game server has let the player in: after a login, a silent re-login or a change of server.
    void admit();
    Signal<> admitted;

    bool isReconnect = false;             // a silent re-login is running
    bool ClientMapchangeComplete = false; // the map that the server has named is loaded
    bool isInnerWebShow = false;          // a web page covers the game, so the character does nothing by itself

    std::string kickReason; // why the server is about to close the connection. If not empty, no re-login follows
    bool isForceKick() const { return !kickReason.empty(); }

    // From the command line. The login screen offers this server.
    std::optional<ServerAddress> givenServer;

    // The web page for rating the game. A start parameter, which the server may replace.
    std::string POSITIVEURL;

    // From the device, and from the SDK of the channel (the app shop that has delivered the game).
    std::string deviceId; // empty if the device has none
    std::string channelLabel = "pc";
    std::string GamesignalStr = "control_wifi"; // or "control_wwan": the first part of the signal icon's picture names
    std::string platfromIdStr;
    std::string szISPCheckParams; // JSON that proves the login with the shop's SDK

    // The login sets the remaining values.
    std::string szIp;                                                       // of the login server
    std::string szAccount, nSvrZoneid, nTrueZoneid;                         // a move to another zone changes only nTrueZoneid
    std::string getAccount() const { return szAccount + '@' + nSvrZoneid; } // the account's name on the servers
    std::string serverName;
    int nSvrIndex = 0, nFaction = 0, nCountry = 0;

    std::string szName; // of the character
    i8 sex = 0, job = 0;
    Id64 dwUserOnlyId;
    i8 btSubline = 1;              // which copy of the maps the player is on
    std::string szCrossSvrAccount; // the account's name in another zone

private:
    Progress g_gameProc = PROG_LOADING;
};
