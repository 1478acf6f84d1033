#include "game/login/Session.h"

void Session::SetGameProgress(Progress now) {
    g_gameProc = now;
    progressChanged(now);
}
