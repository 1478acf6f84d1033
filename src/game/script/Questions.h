#pragma once

#include "engine/network/TcpSock.h"
#include "engine/runtime/Scope.h"

#include <functional>
#include <map>

// The owners of what belongs to no screen and no model.
struct ThisRole : Scope, One<ThisRole, Lifetime::role> {};
struct ThisMap : Scope, One<ThisMap, Lifetime::map> {};

// Who wants something of the server: a request that waits falls away with him.
struct Asker {
    template <std::derived_from<Scope> T> Asker(const T& asker) : life(asker.lifeline()) {
        if constexpr (requires { asker.isOnScreen(); }) isOnScreen = [&asker] { return asker.isOnScreen(); };
    }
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
        ordered();
        send({owner, {}, T::value, wire::encode(order), isRole(owner) ? Kind::lastingOrder : Kind::order});
    }
    void goOut();
    bool isOpen(const Scope& asker) const; // the server has perhaps not heard its last question

    void ordered(); // each order that goes out is told here
    // The player can't know yet what came of an order that went out then: the server hasn't dealt with it, or has only just answered.
    bool isUnderWay(Milliseconds sentAt) const { return sentAt >= seenUntil && mayBeAnswered(sentAt); }
    void keepWords(std::string order) { words.insert_or_assign(std::move(order), Clock::getme().now()); }
    // He has ordered just this, and taps again before he can know. If he has ordered something else since, he means it anew.
    bool isImpatient(const std::string& order) const;
    // An order's answer has perhaps come. Whatever the scripts say counts, and a handler whose record answers an order calls this.
    void answered();

    // The answer to a question that was asked then may still come. After a loss it doesn't: only a screen's last one was asked again.
    bool isAnswerDue(Milliseconds askedAt) const { return askedAt >= wentOut && mayBeAnswered(askedAt); }
    // What a lost order may have changed has been asked again, and the answers still come. They leave what the player has turned to.
    bool isAskingAgain() const { return hasAskedAgain && isAnswerDue(wentOut); }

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
    bool mayBeAnswered(Milliseconds sentAt) const;
    void ask(Open);
    void send(Open);
    void keep(Open);
    void connected(TcpSock::Purpose);
    void heard(Milliseconds until);

    std::vector<Open> open;
    std::map<std::string, Milliseconds> words; // of the last orders, and when they went out
    Milliseconds lastOrder{}, lastTap{};       // that has ordered something
    Milliseconds heardUntil{}, answeredUntil{};
    Milliseconds lineDelay{}; // there and back; unlike `Pulse::delay`, it doesn't grow while an echo is missing
    Milliseconds seenUntil{}; // the player could see what came of all orders before this
    Milliseconds wentOut{};   // an earlier ping says nothing of what waits for the map
    bool hasAskedAgain = false;
    Scope scope;
};
