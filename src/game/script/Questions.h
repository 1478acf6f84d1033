#pragma once

#include "engine/network/TcpSock.h"
#include "game/script/Answers.h"

#include <functional>
#include <optional>

// Owners of requests that belong to no screen.
struct ThisRole : Scope, One<ThisRole, Lifetime::role> {};
struct ThisMap : Scope, One<ThisMap, Lifetime::map> {};

// Who sends a request. When it is destroyed, its waiting requests are dropped.
struct Asker {
    template <std::derived_from<Scope> T> Asker(const T& asker) : life(asker.lifeline()) {
        if constexpr (requires { asker.isOnScreen(); }) isOnScreen = [&asker] { return asker.isOnScreen(); };
    }
    bool isHidden() const { return isOnScreen && !isOnScreen(); }

    std::weak_ptr<const void> life;
    std::function<bool()> isOnScreen; // empty unless the asker is a control
};

// Keeps the requests that the server may not have received, and sends them when the player is on a map again. If an order may
// have been lost, visible screens also repeat their last questions, because their data may have changed.
class Questions : public One<Questions, Lifetime::role> {
public:
    Questions();

    // Replaces the asker's last question on the same subject, unless both are asked within `oneMoment`.
    template <wire::Message T> void ask(const Asker& asker, std::string subject, const T& question) {
        ask({asker, std::move(subject), T::value, wire::encode(question)});
    }
    // Sends the order now, or when the connection is back. Choose the owner `ThisRole` only if the order may be sent twice.
    template <wire::Message T> void orderAtEnd(const Asker& owner, const T& order) {
        answers.ordered();
        send({owner, {}, T::value, wire::encode(order), isRole(owner) ? Kind::lastingOrder : Kind::order});
    }
    void goOut();
    bool isOpen(const Scope& asker) const; // perhaps the server has not received all requests of `asker`
    // True after a re-login, while answers to repeated questions may arrive. They must not change what the player has opened.
    bool isAskingAgain() const { return askedAgain && answers.isDue(*askedAgain); }

private:
    enum class Kind { question, lastingOrder, order };
    struct Open {
        Asker asker;
        std::string subject;
        MsgId id;
        Bytes fields;
        Kind kind = Kind::question;
        enum { waits, sent, heard, again } state = waits; // heard: the server has received it
        Milliseconds at = Clock::getme().now();
        Milliseconds keptUntil = at + 1min; // for a lasting order
    };
    static bool isRole(const Asker&);
    static bool mayBeAskedAgain(const Open&);
    void ask(Open);
    void send(Open);
    void keep(Open);
    void connected(TcpSock::Purpose);
    void heard(Milliseconds until);

    Answers& answers = Answers::getme();
    std::vector<Open> open;
    std::optional<Milliseconds> askedAgain;
    Scope scope;
};
