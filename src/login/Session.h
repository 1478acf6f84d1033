#pragma once

#include "runtime/Client.h"

enum Progress { PROG_LOADING, PROG_LOGIN, PROG_SELCHAR, PROG_LOADMAP, PROG_GAME };

// Who plays, on which server, and how far the way into the game has come.
class Session : public One<Session, Lifetime::run> {
public:
    Progress progress() const { return g_gameProc; }
    // Who listens sees the new value already. It is told even when it was that before: a map change begins anew.
    void SetGameProgress(Progress);
    Signal<Progress> progressChanged;

    bool isReconnect = false;             // a silent re-login is under way: the screens stay as they are
    bool ClientMapchangeComplete = false; // the server knows that this map stands; dialog commands wait for it

private:
    Progress g_gameProc = PROG_LOADING;
};
