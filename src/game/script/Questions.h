#pragma once

#include "engine/network/TcpSock.h"
#include "game/script/Answers.h"

#include <functional>
#include <optional>

// The owners of requests that belong to no screen and no model.
struct ThisRole : Scope, One<ThisRole, Lifetime::role> {};
struct ThisMap : Scope, One<ThisMap, Lifetime::map> {};

// Who sends a request. When it is destroyed, its waiting requests are dropped.
struct Asker {
    template <std::derived_from<Scope> T> Asker(const T& asker) : life(asker.lifeline()) {
        if constexpr (requires { asker.isOnScreen(); }) isOnScreen = [&asker] { return asker.isOnScreen(); };
    }
    bool isHidden() const { return isOnScreen && !isOnScreen(); }

    std::weak_ptr<const void> life;
    std::function<bool()> isOnScreen; // empty unless it is a screen, or a part of one
};

// Keeps the requests that the server has perhaps not received: those that wait while the connection is lost, and those sent since the last ping
// that was echoed, except orders that may be sent only once. When the player is on a map again, they are sent, the oldest first. If an order had no
// answer yet when the connection broke, its effect is unknown: then the screens ask their last questions again, even the answered ones.
class Questions : public One<Questions, Lifetime::role> {
public:
    Questions();

    // A newer question replaces the asker's last one on the same subject, unless both are asked in the same moment.
    template <wire::Message T> void ask(const Asker& asker, std::string subject, const T& question) {
        ask({asker, std::move(subject), T::value, wire::encode(question)});
    }
    // Sends the order now, or as soon as possible. An order of ThisRole must do no harm twice, such as claiming a reward or setting an
    // option to "on": it is sent again until the server has received it, for up to a minute. Any other, such as moving to another map, is sent once.
    template <wire::Message T> void orderAtEnd(const Asker& owner, const T& order) {
        answers.ordered();
        send({owner, {}, T::value, wire::encode(order), isRole(owner) ? Kind::lastingOrder : Kind::order});
    }
    void goOut();
    bool isOpen(const Scope& asker) const; // perhaps the server has not received its last question
    // Questions were asked again after a lost order, and their answers are still due. They must not change what the player has opened since.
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
