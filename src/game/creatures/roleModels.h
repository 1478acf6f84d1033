#pragma once

#include "engine/runtime/Scope.h"

// What happens to a role's models when the game server lets the role in (`Session::admitted`).

// For a feature's install(): creates a model right after each MainPlayer, and not on first use, so that it receives all that the server sends.
void createWithMainPlayer(std::function<void()> create);
template <class... Models> void keepRoleModels() {
    createWithMainPlayer([] { (Models::getme(), ...); });
}

// A silent re-login ends no lifetime, and leaves the models as they are until the server replaces what has changed. The exception is
// what the server sends only in pieces, item by item or as additions, so that old pieces would stay for ever. For these, a model derives
// from `Told<Values>`, which gives them their initial values again.
void resetOnRelogin(const Scope& owner, std::function<void()> reset);
template <class Values> class Told : public Values {
protected:
    Told() {
        resetOnRelogin(life, [this] { static_cast<Values&>(*this) = Values{}; });
    }

private:
    Scope life;
};

// Calls the function after a silent re-login, when all `Told` values are reset: to notify their listeners, to forget a request whose answer got
// lost, or to request again what an open screen shows. The server sends the map only after this.
void onRelogin(const Scope& owner, std::function<void()>);
