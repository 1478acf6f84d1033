#pragma once

#include "engine/runtime/Scope.h"

// Tells the push service which device a player has, so that his phone can be sent notices. The phone's system receives and shows them.
class PushNotifications : public One<PushNotifications, Lifetime::run> {
public:
    bool isOpenPush = false; // the server wants tokens

    void sendTokenToGame() const; // call it on each map; only iOS has a token

private:
    Scope scope;
};
