#pragma once

#include "engine/runtime/Scope.h"

// Sends the phone's token to the push service, so that the service can send notices to this phone. The phone's system receives and shows them.
class PushNotifications : public One<PushNotifications, Lifetime::run> {
public:
    bool isOpenPush = false; // the server wants tokens

    void sendTokenToGame() const; // call it on each map; only iOS has a token

private:
    Scope scope;
};
