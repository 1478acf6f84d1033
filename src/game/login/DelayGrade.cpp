#include "game/login/DelayGrade.h"

DelayGrade::Grade DelayGrade::checkDelay(Milliseconds delay) {
    // Compares the sum of the round's delays so far, not the single delay: the limits are chosen for sums.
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
