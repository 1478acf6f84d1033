#pragma once

#include "engine/runtime/Scope.h"

// Sends the phone's token to the push service, which can then send notices to this phone.
class PushNotifications : public One<PushNotifications, Lifetime::run> {
public:
    bool isOpenPush = false; // the server wants tokens

    void sendTokenToGame() const; // call it on each map; only iOS has a token

private:
    Scope scope;
};
