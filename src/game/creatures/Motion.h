#pragma once

#include "engine/runtime/Clock.h"
#include "game/creatures/stMotionInfo.h"

// Times a creature's motion: which picture is due, how far a step has come, and when the motion ends.
class Motion {
public:
    using State = enumCreature::State;

    struct Pace {
        bool spedUp = false, slowed = false;
        bool hurried = false; // actions are waiting
    };

    void begin(State, const MotionTiming&, Milliseconds now);
    void retime(const MotionTiming& other) { timing = &other; }
    void skipToEnd() { frame = timing->frames; } // for a creature that is dead when it comes into sight
    void breakStride() { stepEnded = -1h; }      // the next step starts from now, not from the end of the last step
    bool advance(Milliseconds now, Pace);        // Returns true when the motion is over. Dying never ends.

    State state() const { return current; }
    Milliseconds beganAt() const { return began; }
    int frameIndex() const { return frame; }
    bool isOnLastFrame() const { return frame == timing->frames; }
    double progress() const { return share; }                          // of a move, 0 to 1
    Milliseconds stepTime() const { return Milliseconds{stepLength}; } // of the last walk or run, at the usual pace

    static bool moves(State);
    static bool liesDead(State s) { return s == enumCreature::STATE_DIE || s == enumCreature::STATE_DEAD; }

private:
    bool advanceStrike(i64 elapsed);
    int intervalAt(Pace) const;
    i64 lengthAt(Pace, int interval) const;

    State current = enumCreature::STATE_STAND;
    const MotionTiming* timing = &stMotionInfo::getMotion(0).stand;
    Milliseconds began{}, stepEnded = -1h;
    int frame = 1;
    double share = 0;
    int stepLength = 0; // in ms; 0 before the first step
};
