#pragma once

#include "game/login/proofs.h"
#include "server/Visitor.h"

#include <optional>

// Answers one connection, as the login server or as the game server.
class Reception {
public:
    Reception(Peer& peer, Realm& realm) : peer(peer), realm(realm) {}

    void receive(RawMessage);
    void tick();

private:
    void preLogin(const PreLoginEncoder&);
    void login(RawMessage);
    i32 check(RawMessage login) const;
    void createRole(const LoginCreateCharacterEncoder&);
    i8 check(const stSelectPlayerInfo& wanted) const;
    void chooseRole(const SelectAvaterEncoder&);
    void gameLogin(const AvaterLoginEncoder&);

    Peer& peer;
    Realm& realm;
    std::optional<PassKey> passkey;
    bool loggedIn = false;
    std::optional<Visitor> visitor;
};
