#pragma once

#include "engine/runtime/Scope.h"
#include "game/login/DelayGrade.h"

#include <deque>
#include <optional>

// Answers the server's heartbeat, and measures the connection's delay with a ping each second in the game. A ping also follows
// the requests of each tap. The server handles everything in order, so it answers them before it echoes this ping.
class Pulse : public One<Pulse, Lifetime::run> {
public:
    Pulse();

    // Emitted with the delay of each echo. While an echo is missing, emitted each second with the time waited.
    Signal<Milliseconds, DelayGrade::Grade> measured;
    Milliseconds delay() const { return lastDelay; } // the last value of `measured`: a round trip
    // The server has received everything that was sent before this time. Emitted in order with the server's other messages.
    Signal<Milliseconds> echoed;
    // What was sent after this time is not answered by the server's current message. The current time if the echoes don't tell.
    Milliseconds reach() const;
    std::optional<Milliseconds> awaited() const; // when the oldest ping was sent that has no echo yet

    void follow(); // sends a ping behind the requests of this moment
    // False until the server has echoed its first ping, and for two minutes after it has left one unanswered for two seconds. A
    // missing echo then means nothing.
    bool isFollowing() const { return echoesToFollow == 0; }

private:
    void tick();
    void ping();
    void report(Milliseconds pingTime);

    std::deque<Milliseconds> pings, echoes; // the times of the unanswered pings; of those whose echoes wait in the queue
    int echoesToFollow = 1;                 // until the server has echoed so many pings, it gets only one at a time
    Milliseconds lastDelay{}, echoDelay{};  // `echoDelay`: of the last ping that was echoed
    Milliseconds heardAt{};                 // when the last message arrived
    Timer following;
    DelayGrade grade;
    Scope scope;
};
