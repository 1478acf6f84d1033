/*
 * Keeps a creature's cell, its goal and its drawn point in step with its motion. Each motion
 * begins in `enter`, and `advance` carries it on until the resting state follows. During a step
 * only the drawn point moves; `arrive` then makes the goal the new cell. Changes are marked for
 * the view.
 */
#include "game/creatures/CreatureBody.h"

#include "game/creatures/MagicInfo.h"
#include "game/map/MapCamera.h"

using namespace enumCreature;

namespace {
constexpr int rushCells = 3;

int sign(int n) { return (n > 0) - (n < 0); }
Point drawPointOf(MapCell cell) { return centreOfCell(cell) - Point{0, CreatureBody::lift}; }
}

// Place

void CreatureBody::face(MapCell other) {
    // Its own cell gives no direction, so the facing stays.
    if (other != standsOn) setDir(standsOn.directionTo(other));
}

void CreatureBody::standOn(MapCell cell) {
    // Set before `enter`, which arrives at the goal when it ends a step.
    goesTo = cell;
    if (isMoving()) enter(STATE_STAND);
    arrive();
}

void CreatureBody::arrive() {
    // Compared before `set` makes both cells equal. `cameToCell` comes last, when cell and point
    // are up to date.
    const bool another = standsOn != goesTo;
    set(standsOn, goesTo, cellChanged);
    locate();
    if (another) cameToCell();
}

// A rush moves the creature's picture by three cells, any other move by one.
void CreatureBody::locate() {
    Point at = drawPointOf(standsOn);
    if (isMoving()) {
        const double cells = motion.progress() * (nState() == STATE_RUSH ? rushCells : 1);
        // Rounds the distance before adding the sign, so that opposite ways mirror each other.
        const auto glide = [cells](int way, int cellSize) { return float(sign(way) * int(cells * cellSize + 0.5)); };
        at = at + Point{glide(goesTo.x - standsOn.x, CELL_WITDH), glide(goesTo.y - standsOn.y, CELL_HEIGHT)};
    }
    set(drawnAt, at, pointChanged);
}

bool CreatureBody::isAboutToArrive() const {
    if (!isMoving()) return false;
    constexpr float verticalPixels = 8, horizontalPixels = 12, diagonalPixels = 14;
    const MapCell way = goesTo - standsOn;
    const float nearEnough = way.x == 0 ? verticalPixels : way.y == 0 ? horizontalPixels : diagonalPixels;
    const Point rest = drawPointOf(goesTo) - drawnAt;
    return std::hypot(rest.x, rest.y) < nearEnough;
}

// Motion

bool CreatureBody::isIdle() const { return nState() == STATE_STAND || nState() == STATE_HOLD || nState() == STATE_BEATEN; }

void CreatureBody::retime() { motion.retime(getMotionInfo().of(nState(), lastStrike.directional)); }

void CreatureBody::SetMotionFrame(State state) {
    if (!isDead() || Motion::liesDead(state)) enter(motionFor(state));
}

// The skill is stored first, because `enter` picks the timing by `directional`.
void CreatureBody::strike(State fightOrMagic, int skill) {
    lastStrike.skill = skill;
    if (const stMagicStartInfo* effect = MagicInfo::getme().start.find(skill)) lastStrike.directional = effect->dir;
    if (skillIds::isHitSkill(skill)) lastStrike.hitSkill = skill;
    SetMotionFrame(fightOrMagic);
}

void CreatureBody::cutMotionShort() {
    enter(STATE_STAND);
    arrive();
}

// Goes past `SetMotionFrame`, which would refuse to let the dead stand up.
void CreatureBody::setDead(bool dead) { enter(dead ? STATE_DIE : STATE_STAND); }

void CreatureBody::enter(State state) {
    const Milliseconds now = Clock::getme().now();
    // Both tests need the old motion, so they must precede `begin`.
    const bool stops = isMoving() && !Motion::moves(state);
    if (isDead() != Motion::liesDead(state)) mark(cellChanged);
    motion.begin(state, getMotionInfo().of(state, lastStrike.directional), now);
    mark(pictureChanged | motionBegan);

    if (isMoving()) began.move = motion.beganAt();
    if (state == STATE_RUN) otherFootLeads = !otherFootLeads;
    if (state == STATE_FIGHT) began.attack = now;
    if (state == STATE_MAGIC) began.cast = now;
    if (isDead()) died();
    if (stops) arrive(); // for the server, the creature is already at its goal
}

void CreatureBody::advance(Milliseconds now, Motion::Pace pace) {
    const int shown = frameIndex();
    const bool over = motion.advance(now, pace);
    if (frameIndex() != shown) mark(pictureChanged);
    // Entering a resting state also ends a step, through `arrive`.
    if (over) enter(restingState());
    else if (isMoving()) locate();
}
