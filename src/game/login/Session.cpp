#include "game/login/Session.h"

void Session::admit() {
    ClientMapchangeComplete = false; // the server may name another map than the loaded one
    admitted();
}

void Session::SetGameProgress(Progress now) {
    g_gameProc = now;
    progressChanged(now);
}
