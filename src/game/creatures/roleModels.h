#pragma once

#include "engine/runtime/Scope.h"

// Creates the models together with each new MainPlayer, so that they receive all messages. For a feature's install().
void createWithMainPlayer(std::function<void()> create);
template <class... Models> void keepRoleModels() {
    createWithMainPlayer([] { (Models::getme(), ...); });
}

// Resets a model's values in each silent re-login, before the server sends them again. Put the values into a struct, and derive
// the model from `Told<Values>`. Lists that the server sends item by item need this.
void resetOnRelogin(const Scope& owner, std::function<void()> reset);
template <class Values> class Told : public Values {
protected:
    Told() {
        resetOnRelogin(life, [this] { static_cast<Values&>(*this) = Values{}; });
    }

private:
    Scope life;
};

// Calls the function in each silent re-login, after the `Told` values were reset.
void onRelogin(const Scope& owner, std::function<void()>);
