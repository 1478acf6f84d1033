#include "game/login/Session.h"

void Session::admit() {
    ClientMapchangeComplete = false; // the server may lead to another map than the one that stands
    admitted();
}

void Session::SetGameProgress(Progress now) {
    g_gameProc = now;
    progressChanged(now);
}
