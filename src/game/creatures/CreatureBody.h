#pragma once

#include "engine/display/geometry.h"
#include "game/creatures/CreatureMarks.h"
#include "game/creatures/Motion.h"
#include "game/creatures/skillIds.h"
#include "game/path/MapCell.h"

// A creature's place and motion.
class CreatureBody : public virtual CreatureMarks {
public:
    using State = enumCreature::State;
    static constexpr float lift = 23; // pixels from the feet up to `drawPoint`

    MapCell cell() const { return standsOn; }   // during a step, still the old cell
    MapCell newCell() const { return goesTo; }  // during a step, its goal; use this one for distances
    Point drawPoint() const { return drawnAt; } // in whole map pixels
    Point feet() const { return drawnAt + Point{0, lift}; }
    int dir() const { return direction; }
    void setDir(int facing) { set(direction, facing, pictureChanged); }
    void face(MapCell);

    State nState() const { return motion.state(); }
    bool isDead() const { return Motion::liesDead(nState()); }
    bool isMoving() const { return Motion::moves(nState()); }
    bool isIdle() const;                                   // free to act
    int frameIndex() const { return motion.frameIndex(); } // from 1
    bool isOnLastFrame() const { return motion.isOnLastFrame(); }
    bool beginRun() const { return otherFootLeads; }           // flips with each step of a run
    int nowHitEffectId() const { return lastStrike.hitSkill; } // the last skill that was a hit (`isHitSkill`)
    int effectId() const { return lastStrike.skill; }          // the skill of its last attack or cast

    void SetMotionFrame(State); // A dead creature ignores all states but dying and dead.
    void strike(State fightOrMagic, int skill);

protected:
    static constexpr Milliseconds longAgo = -24h;
    ~CreatureBody() = default;

    virtual const stMotionInfo& getMotionInfo() const = 0;
    virtual State motionFor(State asked) const { return asked; }
    virtual State restingState() const { return enumCreature::STATE_STAND; }
    virtual void cameToCell() {}
    virtual void died() = 0;

    void standOn(MapCell); // immediately; ends the current move
    void headFor(MapCell cell) { goesTo = cell; }
    void cutMotionShort();
    void setDead(bool);
    void skipDying() { motion.skipToEnd(); }
    void breakStride() { motion.breakStride(); }
    void retime(); // Call it when `getMotionInfo` may have changed.
    void advance(Milliseconds now, Motion::Pace);
    bool isAboutToArrive() const;
    Milliseconds stepTime() const { return motion.stepTime(); }

    struct {
        Milliseconds move = longAgo, attack = longAgo, cast = longAgo;
    } began;

private:
    void enter(State);
    void arrive();
    void locate();

    Motion motion;
    MapCell standsOn, goesTo;
    Point drawnAt;
    int direction = 4;
    bool otherFootLeads = false;
    struct {
        int skill = 0;
        int hitSkill = skillIds::SKILL_BASE;
        bool directional = false; // the effect has pictures for each direction; such a cast has its own timing
    } lastStrike;
};
