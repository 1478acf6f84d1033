#pragma once

#include "engine/network/TcpSock.h"
#include "game/script/Answers.h"

#include <functional>
#include <optional>

// The owners of what belongs to no screen and no model.
struct ThisRole : Scope, One<ThisRole, Lifetime::role> {};
struct ThisMap : Scope, One<ThisMap, Lifetime::map> {};

// Who wants something of the server: a request that waits falls away with him.
struct Asker {
    template <std::derived_from<Scope> T> Asker(const T& asker) : life(asker.lifeline()) {
        if constexpr (requires { asker.isOnScreen(); }) isOnScreen = [&asker] { return asker.isOnScreen(); };
    }
    bool isHidden() const { return isOnScreen && !isOnScreen(); }

    std::weak_ptr<const void> life;
    std::function<bool()> isOnScreen; // empty unless it is a screen, or a part of one
};

// What the server has perhaps not heard: requests that wait while the connection is lost, and what has gone out since the last ping that it has
// echoed. When the player stands on a map again they go out in their order. Was an order under way as the line broke, nobody knows what it has
// changed: then the screens ask their last questions again, the answered ones too.
class Questions : public One<Questions, Lifetime::role> {
public:
    Questions();

    // A newer question takes the place of the asker's last one on the same subject. What is asked in the same moment belongs together.
    template <wire::Message T> void ask(const Asker& asker, std::string subject, const T& question) {
        ask({asker, std::move(subject), T::value, wire::encode(question)});
    }
    // Goes out now, or as soon as it can. What belongs to the role, a reward, a switch or the answer to an invitation, is kept for a minute until
    // the server has heard it, since it does no harm twice. All else, such as a transfer, goes out once.
    template <wire::Message T> void orderAtEnd(const Asker& owner, const T& order) {
        answers.ordered();
        send({owner, {}, T::value, wire::encode(order), isRole(owner) ? Kind::lastingOrder : Kind::order});
    }
    void goOut();
    bool isOpen(const Scope& asker) const; // the server has perhaps not heard its last question
    // What a lost order may have changed has been asked again, and the answers still come. They leave what the player has turned to.
    bool isAskingAgain() const { return askedAgain && answers.isDue(*askedAgain); }

private:
    enum class Kind { question, lastingOrder, order };
    struct Open {
        Asker asker;
        std::string subject;
        MsgId id;
        Bytes fields;
        Kind kind = Kind::question;
        enum { waits, sent, heard, again } state = waits; // a heard one is kept only to be asked again
        Milliseconds at = Clock::getme().now();
        Milliseconds keptUntil = at + 1min; // a lasting order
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
