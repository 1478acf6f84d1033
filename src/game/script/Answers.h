#pragma once

#include "engine/runtime/Clock.h"
#include "engine/runtime/Scope.h"

#include <map>
#include <vector>

// Requests within this time belong together, because one tap or one screen has caused them.
inline constexpr Milliseconds oneMoment{16};

// Judges which requests the server has answered, and which answers the player has seen. The server handles everything in turn. So
// a request is answered when something has come since that may be the answer, and also the echo of the ping behind the request.
// Some servers leave pings unanswered: `Pulse::isFollowing` is then false, and nothing waits for the echo.
class Answers : public One<Answers, Lifetime::role> {
public:
    Answers();

    // True if the answer to a request sent at `askedAt` may still arrive. False for times before the last `goOut`.
    bool isDue(Milliseconds askedAt) const { return askedAt >= wentOut && mayCome(askedAt); }
    // True if the player has had time to see the result of a request sent at `sentAt`.
    bool isSeen(Milliseconds sentAt) const { return sentAt < seenUntil; }
    // True while the player can't know the result of an order given at `orderedAt`.
    bool isUnderWay(Milliseconds orderedAt) const;
    // True while the player can't know the result of his last order that may bring what he seems to lack.
    bool awaitsResult() const { return isUnderWay(lastGain); }
    // True if the player repeats an order before he can know its result. False if he has given another order since.
    bool isImpatient(const std::string& order) const;
    // True if the server's current message may answer a tap at that time or later.
    bool mayAnswerTapSince(Milliseconds) const;
    // True if the server's current message can only answer a request between `from` and `until`, not a later tap.
    bool mayOnlyAnswer(Milliseconds from, Milliseconds until) const;
    bool isOrderOpen() const { return lastOrder >= heardUntil; } // perhaps the server has not received the last order

    // Call it when the server has sent a possible answer: a script's command, a record, a notice or goods.
    void told();

    void asked(bool mayOpen);           // `mayOpen`: the answer may open a window
    void ordered(bool mayBring = true); // `mayBring`: the player may get something that he lacks
    void windowShown();                 // call it when a tap has opened a window: the answer to this tap opens no other
    void keepWords(std::string order) { words.insert_or_assign(std::move(order), Clock::getme().now()); }

    void lineOpened(bool isLoss);
    void goOut(); // call it when the requests that waited for the connection are sent

private:
    bool mayCome(Milliseconds sentAt) const;
    void heard(Milliseconds until);
    void settle();

    std::map<std::string, Milliseconds> words; // the last orders, with the time of each
    struct Sent {
        Milliseconds at;
        bool mayOpen;
    };
    std::vector<Sent> lately; // all questions, and the orders by taps
    Milliseconds lastOrder{};
    Milliseconds lastTap = Milliseconds::min();  // the last tap that has ordered something
    Milliseconds lastGain = Milliseconds::min(); // the last one whose order may bring something
    Milliseconds toldAt{};                       // when the last possible answer arrived
    // What is known of the requests before each time. `heardUntil`: the server has received them. `ranUntil`: its scripts have
    // run. `answeredUntil`: an answer has arrived. `seenUntil`: the player has had time to see it.
    Milliseconds heardUntil{}, ranUntil{}, answeredUntil{}, seenUntil{};
    Milliseconds wentOut{}; // the time of the last `goOut`; `max()` while requests wait for the next one
    Scope scope;
};
