#include "game/login/DelayGrade.h"

DelayGrade::Grade DelayGrade::checkDelay(Milliseconds delay) {
    // Each report votes by the round's total so far, not by its own delay: the limits are chosen for totals.
    round.total += delay;
    if (round.total > 0ms) ++round.votes[round.total < 360ms ? good : round.total < 600ms ? fair : poor];
    if (delay >= 3s) ++round.votes[lost];
    if (++round.reports < 3) return last;

    for (const Grade grade : {good, fair, poor})
        if (round.votes[grade] >= 2) last = grade;
    if (round.votes[lost] > 0) last = lost;
    round = {};
    return last;
}
