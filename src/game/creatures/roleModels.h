#pragma once

#include "engine/runtime/Scope.h"

// What happens to a role's models when the game server lets the role in (`Session::admitted`).

// For a feature's install(): creates a model right after each MainPlayer, and not on first use, so that it hears all that the server says.
void createWithMainPlayer(std::function<void()> create);
template <class... Models> void keepRoleModels() {
    createWithMainPlayer([] { (Models::getme(), ...); });
}

// A silent re-login ends no lifetime, and leaves the models as they are until the server replaces what has changed. The exception is
// what the server tells only in pieces, item by item or as additions, so that old pieces would stay for ever. A model derives from
// `Told<Values>`, which resets those values to their first ones.
void resetOnRelogin(const Scope& owner, std::function<void()> reset);
template <class Values> class Told : public Values {
protected:
    Told() {
        resetOnRelogin(life, [this] { static_cast<Values&>(*this) = Values{}; });
    }

private:
    Scope life;
};

// Calls the function once all `Told` values are reset: to tell their listeners, to forget a request whose answer got lost, or to ask anew
// for what an open screen shows. The server then names the map.
void onRelogin(const Scope& owner, std::function<void()>);
