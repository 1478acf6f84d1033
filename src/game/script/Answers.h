#pragma once

#include "engine/runtime/Clock.h"
#include "engine/runtime/Scope.h"

#include <map>

// What is sent within this time belongs together: a screen that asks for all its rows, or a tap that orders several things.
inline constexpr Milliseconds oneMoment{16};

// Estimates what the server has answered by now, and what the player has seen. The server handles everything in order. So whatever arrives now
// answers something that was sent at least one round trip ago, and soon after a ping's echo all that was sent before the ping is answered.
class Answers : public One<Answers, Lifetime::role> {
public:
    Answers();

    // The answer to a question of that time may still arrive. After a lost connection it doesn't: questions that are asked again have a new time.
    bool isDue(Milliseconds askedAt) const { return askedAt >= wentOut && mayCome(askedAt); }
    // The player could see the results of everything that was sent at that time.
    bool isSeen(Milliseconds sentAt) const { return sentAt < seenUntil; }
    // The player can't know yet what an order of that time has done: the server hasn't handled it, or has only just answered.
    bool isUnderWay(Milliseconds orderedAt) const { return !isSeen(orderedAt) && mayCome(orderedAt); }
    // The player has given the same order, and repeats it before he can know its result. If he has ordered something else since, he means the
    // repetition.
    bool isImpatient(const std::string& order) const;
    // What the server sends now may answer a tap that was made at that time or later.
    bool mayAnswerTapSince(Milliseconds, int leeway = 1) const;
    // What the server sends now may answer something that was sent in that time, and can't answer a later tap.
    bool mayOnlyAnswer(Milliseconds from, Milliseconds until) const;
    bool isOrderOpen() const { return lastOrder >= heardUntil; } // perhaps the server has not handled all orders yet

    // Call it when the server has sent something that may be an answer: a script's command, a record, or a notice.
    void told();
    // The same when the server has given or taken items or money. That proves less: some orders have no other answer, but loot arrives without one.
    void given();

    void asked(bool mayOpen); // call it when a question is sent; `mayOpen`: its answer may open a window
    void ordered();           // call it when an order is sent
    void windowShown();       // call it when a tap has opened a window: the answer to that tap's question opens no other
    void keepWords(std::string order) { words.insert_or_assign(std::move(order), Clock::getme().now()); }

    void lineOpened(bool isLoss);
    void goOut(); // call it when the requests are sent that waited for the connection: from now on the server gets everything

private:
    bool mayCome(Milliseconds sentAt) const;
    Milliseconds youngestAnswered(int leeway = 1) const;
    void heard(Milliseconds until);

    std::map<std::string, Milliseconds> words; // the texts of the last orders, and when each was sent
    struct Sent {
        Milliseconds at;
        bool mayOpen;
    };
    std::vector<Sent> lately;            // all questions, and what taps have ordered
    Milliseconds lastOrder{}, lastTap{}; // `lastTap`: the last tap that has ordered something
    Milliseconds lineDelay{};            // the round trip of the last ping; `Pulse::delay` also grows while an echo is missing
    // Whatever was sent before the first of these times has reached the server; before the second, its scripts have run; before the third, an answer
    // has arrived; before the last, the player has had time to see it.
    Milliseconds heardUntil{}, answeredUntil{}, toldUntil{}, seenUntil{};
    Milliseconds wentOut{}; // the time of the last `goOut`: earlier pings tell nothing about the requests that waited
    Scope scope;
};
