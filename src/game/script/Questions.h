#pragma once

#include "engine/network/TcpSock.h"
#include "engine/runtime/Scope.h"

// What the server has perhaps not heard: requests that wait while the connection is lost, and questions that went out since the last ping that
// it has echoed. When the player stands on a map again they go out in their order, but for those whose asker has ended.
class Questions : public One<Questions, Lifetime::role> {
public:
    Questions();

    // A newer question takes the place of the asker's last one on the same subject. What is asked in the same moment belongs together.
    template <wire::Message T> void ask(const Scope& asker, std::string subject, const T& question) {
        ask({asker.lifeline(), std::move(subject), T::value, wire::encode(question)});
    }
    // Goes out once: now, or as soon as it can.
    template <wire::Message T> void orderAtEnd(const Scope& owner, const T& order) {
        if (!TcpSock::getme().isOpen()) keep({owner.lifeline(), {}, T::value, wire::encode(order), true});
        else TcpSock::getme().send(order);
    }
    void goOut();
    bool isOpen(const Scope& asker) const; // the server has perhaps not heard its last question

private:
    struct Open {
        std::weak_ptr<const void> asker;
        std::string subject;
        MsgId id;
        Bytes fields;
        bool isOrder = false;
        bool isSent = false; // on this connection
        Milliseconds at = Clock::getme().now();
    };
    void ask(Open);
    void keep(Open);

    std::vector<Open> open;
    Scope scope;
};

// The owners of what belongs to no screen and no model.
struct ThisRole : Scope, One<ThisRole, Lifetime::role> {};
struct ThisMap : Scope, One<ThisMap, Lifetime::map> {};
