#pragma once

#include "engine/runtime/Scope.h"

// For a feature's install(): a role's model that works unasked is created as soon as the role has its MainPlayer.
void createWithMainPlayer(std::function<void()> create);
template <class... Models> void keepRoleModels() {
    createWithMainPlayer([] { (Models::getme(), ...); });
}

// A silent re-login ends no lifetime, yet the server tells everything again. `renew` runs before it does.
void onRelogin(const Scope& owner, std::function<void()> renew);
