/*
 * Passes each admission on to the role's models as signals in a fixed order: `created`, and on a
 * reconnect also `reset` and then `wasReset`, so that `onRelogin` handlers find cleared values.
 */
#include "game/creatures/roleModels.h"

#include "game/creatures/MainPlayer.h"
#include "game/login/Session.h"

namespace {

struct Admission : Scope, One<Admission, Lifetime::run> {
    Admission() {
        listen(Session::getme().admitted, [this] {
            MainPlayer::getme();
            created();
            if (!Session::getme().isReconnect) return;
            reset();
            wasReset();
        });
    }
    Signal<> created, reset, wasReset;
};

}

void createWithMainPlayer(std::function<void()> create) {
    Admission& admission = Admission::getme();
    // `Admission` itself owns this connection, so the models are created again at every later
    // admission.
    admission.listen(admission.created, std::move(create));
}

void resetOnRelogin(const Scope& owner, std::function<void()> reset) { owner.listen(Admission::getme().reset, std::move(reset)); }

void onRelogin(const Scope& owner, std::function<void()> handler) {
    owner.listen(Admission::getme().wasReset, std::move(handler));
}
