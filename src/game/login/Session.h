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
    // Listeners already see the new value. The signal is also emitted if the value stays the same: each change of map sets PROG_LOADMAP.
    // PROG_LOGIN with `isReconnect` is a step of a silent re-login; without it, a full return to the login screen.
    void SetGameProgress(Progress);
    Signal<Progress> progressChanged;

    // The game server has let the role in: after a login, in a silent re-login, and at a change of server. The role's models exist from
    // now on, and receive all messages of the server.
    void admit();
    Signal<> admitted;

    bool isReconnect = false;             // a silent re-login is under way: the screens stay as they are
    bool ClientMapchangeComplete = false; // the server knows that this map is loaded; dialog commands wait for that
    bool isInnerWebShow = false;          // a web page covers the game, so the character does nothing by itself

    std::string kickReason; // why the server is going to close the connection; if it isn't empty, no re-login follows
    bool isForceKick() const { return !kickReason.empty(); }

    // The server that the program was started with: the login screen offers it, and connects to it.
    std::optional<ServerAddress> givenServer;

    // The application's own page, which asks for a rating: a start parameter, until the server names another.
    std::string POSITIVEURL;

    // What the device reports, and the SDK of the channel: the shop that distributes the game.
    std::string deviceId; // empty if the device has none
    std::string channelLabel = "pc";
    std::string GamesignalStr = "control_wifi"; // or "control_wwan": the pictures of the HUD's signal icon
    std::string platfromIdStr;                  // the channel's platform, as the login servers know it
    std::string szISPCheckParams;               // a JSON text that proves the channel's login

    // LoginFlow writes all that follows.
    std::string szIp;                                                       // of the login server
    std::string szAccount, nSvrZoneid, nTrueZoneid;                         // on a move to another zone only nTrueZoneid changes
    std::string getAccount() const { return szAccount + '@' + nSvrZoneid; } // as the servers know it
    std::string serverName;                                                 // as the player knows it
    int nSvrIndex = 0, nFaction = 0, nCountry = 0;

    std::string szName; // of the role that plays
    i8 sex = 0, job = 0;
    Id64 dwUserOnlyId;
    i8 btSubline = 1;              // which copy of the maps the role is on
    std::string szCrossSvrAccount; // the account, as another zone knows it

private:
    Progress g_gameProc = PROG_LOADING;
};
