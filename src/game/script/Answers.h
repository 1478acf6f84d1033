#pragma once

#include "engine/runtime/Clock.h"
#include "engine/runtime/Scope.h"

#include <map>

// The clock goes on while a screen asks for all its rows, or a tap orders several things.
inline constexpr Milliseconds oneMoment{16};

// What the server can have answered by now, and the player have seen. The server deals with all things in turn: so what comes now is about something
// that went out a line's delay ago or earlier, and soon after a ping's echo nothing comes any more about what is older than the ping.
class Answers : public One<Answers, Lifetime::role> {
public:
    Answers();

    // The answer to a question that was asked then may still come. After a loss it doesn't: only a screen's last one was asked again.
    bool isDue(Milliseconds askedAt) const { return askedAt >= wentOut && mayCome(askedAt); }
    // The player could see what came of all that went out then.
    bool isSeen(Milliseconds sentAt) const { return sentAt < seenUntil; }
    // He can't know yet what came of an order that went out then: the server hasn't dealt with it, or has only just answered.
    bool isUnderWay(Milliseconds orderedAt) const { return !isSeen(orderedAt) && mayCome(orderedAt); }
    // He has ordered just this, and taps again before he can know. If he has ordered something else since, he means it anew.
    bool isImpatient(const std::string& order) const;
    // What the server says now may be about something that he has tapped for since then.
    bool mayAnswerTapSince(Milliseconds, int leeway = 1) const;
    // It may be about what went out in that time, and about nothing that he has tapped for since.
    bool mayOnlyAnswer(Milliseconds from, Milliseconds until) const;
    bool isOrderOpen() const { return lastOrder >= heardUntil; } // the server has perhaps not dealt with all orders

    // The server has told something that may be an answer: in a script's words, by a record, or in a notice.
    void told();
    void given(); // it has given or taken goods or money. Some orders have no other answer, but loot comes all the time

    void asked(bool mayOpen); // a question goes out, and whether he wants a window that the answer opens
    void ordered();           // an order goes out
    void windowShown();       // by a tap: what that has asked for fills it, and opens no other
    void keepWords(std::string order) { words.insert_or_assign(std::move(order), Clock::getme().now()); }

    void lineOpened(bool isLoss);
    void goOut(); // what waited for the line does, and only now the server hears all

private:
    bool mayCome(Milliseconds sentAt) const;
    Milliseconds youngestAnswered(int leeway = 1) const;
    void heard(Milliseconds until);

    std::map<std::string, Milliseconds> words; // of the last orders, and when they went out
    struct Sent {
        Milliseconds at;
        bool mayOpen;
    };
    std::vector<Sent> lately;            // all questions, and what taps have ordered
    Milliseconds lastOrder{}, lastTap{}; // that has ordered something
    Milliseconds lineDelay{};            // there and back; unlike `Pulse::delay`, it doesn't grow while an echo is missing
    // All that went out before has been heard by the server; its scripts have had their time; an answer has come; the player has had time to see it.
    Milliseconds heardUntil{}, answeredUntil{}, toldUntil{}, seenUntil{};
    Milliseconds wentOut{}; // an earlier ping says nothing of what waits for the map
    Scope scope;
};
