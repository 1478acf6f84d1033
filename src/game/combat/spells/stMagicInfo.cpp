/*
 * Runs one spell effect through its stages and draws it. `enter` picks the next stage that has
 * frames and chooses its pictures and sound; until it is called for the first time, `Update` does
 * nothing. Then each `Update` first advances the frame, which may change the stage, then moves the
 * effect and draws it. `targetPoint`, `reached` and `shownAt` carry the position between these
 * steps: the goal, the point on the straight path, and where the picture is put. At `TYPE_FINISH`
 * the effect takes its images off the map.
 */
#include "game/combat/spells/stMagicInfo.h"

#include "game/creatures/CreatureManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/map/MapView.h"
#include "game/settings/playEffect.h"

#include <numbers>

namespace combat {

namespace {

constexpr float flightSpeed = 1.1f; // map pixels a millisecond
constexpr Milliseconds longestFlight = 3s;
constexpr float pictureBelow = 25, standingFlightBelow = 30, lastingAbove = 5, archAbove = 60;
constexpr float linkEnds = 20; // pixels of a link's picture that don't count for its length
constexpr float halfTurn = std::numbers::pi_v<float>, eighthTurn = halfTurn / 4;

bool isArched(int magic) { return magic >= 21000 && magic <= 21100; }
// These take their heading from the caster's direction instead of from the target.
bool fliesStraightAhead(int magic) { return magic == 1019 || magic == 1065; }

struct StageRow {
    std::string_view pictures; // the prefix of their names
    stMagicInfo::Stage next;
};
// By stage.
constexpr StageRow stageRows[] = {
    {"fly_", stMagicInfo::TYPE_BOMB},        {"bomb_", stMagicInfo::TYPE_FINISH},  {"lock_", stMagicInfo::TYPE_FINISH},
    {"g_s_", stMagicInfo::TYPE_GROUND_LAST}, {"g_", stMagicInfo::TYPE_GROUND_END}, {"g_e_", stMagicInfo::TYPE_GROUND_OUT},
    {"", stMagicInfo::TYPE_FINISH},
};
// `enter` and `chooseClips` index the rows by stage, so a new stage needs a row at the same
// position.
static_assert(std::size(stageRows) == stMagicInfo::TYPE_FINISH);

// Null means that there is no such creature or that it is out of sight; callers then use the last
// known point or end the effect.
const BaseCreature* inSight(CreatureId id) { return id == 0 ? nullptr : CreatureManager::getme().find(id); }
float squared(Point way) { return way.x * way.x + way.y * way.y; }
float lengthOf(Point way) { return std::sqrt(squared(way)); }

Gains gainsAt(Point place) {
    const auto [left, right] = MainPlayer::getme().getdistance(place);
    return {left, right};
}

}

// `current` is still `TYPE_FINISH` here. `flight` and `burst` are looked up with the member
// `launch`, which therefore has to be declared before them.
stMagicInfo::stMagicInfo(const Launch& launch, Point targetPoint, SpellPictures& pictures)
    : launch(launch), pictures(pictures), created(Clock::getme().now()), frameBegan(created), targetPoint(targetPoint),
      reached(launch.start), shownAt(launch.start) {}

// Stages

stMagicInfo::Plan stMagicInfo::planOf(Stage wanted) const {
    const stMagicGroundInfo& ground = MagicInfo::getme().ground(launch.magic);
    const stMagicLockInfo& lock = MagicInfo::getme().lock(launch.magic);
    const Point onGround{float(ground.offsetx), float(ground.offsety)};
    switch (wanted) {
    case TYPE_FLY: return {flight.frame, flight.interval, flight.additive};
    case TYPE_BOMB: return {burst.frame, burst.interval, burst.additive, {float(burst.offsetx), float(burst.offsety)}};
    case TYPE_LOCK: return {lock.frame, lock.interval, lock.additive};
    case TYPE_GROUND_START: return {ground.sframe, ground.interval, ground.additive, onGround};
    case TYPE_GROUND_LAST: return {ground.frame, ground.interval, ground.additive, onGround};
    case TYPE_GROUND_END: return {ground.eframe, ground.interval, ground.additive, onGround};
    // `bframe` only decides whether the stage takes place: `nextFrame` ends it after a single
    // interval of `btime`.
    case TYPE_GROUND_OUT: return {ground.bframe, ground.btime, ground.additive, onGround};
    case TYPE_FINISH: break;
    }
    return {};
}

void stMagicInfo::enter(Stage wanted) {
    // A plan without frames is passed over. A ground effect with only `bframe` thus goes from
    // `TYPE_GROUND_START` straight to `TYPE_GROUND_OUT`, and a magic without any entry to
    // `TYPE_FINISH`.
    for (current = wanted; current != TYPE_FINISH; current = stageRows[current].next)
        if (plan = planOf(current); plan.frames > 0) break;
    // `frameBegan` is left alone, so a burst inherits the flight's running frame. If that began at
    // 250 ms and the burst at 280, a burst of 2 * 50 ms is over at 350, after 70 ms.
    frame = 0;
    turn = 0;
    flightSound.reset();
    if (current == TYPE_FINISH) {
        // A finished effect must no longer be found by its ground id.
        groundId.reset();
        image.removeFromParent();
        return lower.removeFromParent();
    }

    image.setAdditive(plan.additive);
    chooseClips();
    if (current == TYPE_FLY) return playSound(flight, "fly");
    if (current != TYPE_BOMB) return;
    // `fly` calls `arch` after the change to the burst, and `arch` adds its tilt to the heading.
    // At 0 only the tilt remains.
    heading = 0;
    // `drawPicture` keeps the old picture while the new one is missing, and the flight's would
    // then stand on the target.
    image.setTexture(nullptr);
    // Has to come before the sound, whose gains depend on `shownAt`.
    move(Clock::getme().now());
    playSound(burst, "bomb");
}

void stMagicInfo::chooseClips() {
    const std::string_view name = stageRows[current].pictures;
    const MagicStageRow* row = current == TYPE_FLY    ? &flight
                               : current == TYPE_BOMB ? static_cast<const MagicStageRow*>(&burst)
                                                      : nullptr;
    const auto clipOf = [&](int pack) {
        return &pictures.clip(pack, name, row && row->alldir ? launch.direction : SpellPictures::anyDirection);
    };

    upperClip = lowerClip = nullptr;
    // Without a clip `drawPicture` only moves the image. In `TYPE_GROUND_OUT` the last picture
    // therefore stays for `btime`.
    if (name.empty() || (row && row->nofile)) return;
    // A layered burst has one pack above the creatures and one below; with `islayerdown` its own
    // pack is drawn below only.
    if (current == TYPE_BOMB && burst.islayer) {
        upperClip = clipOf(burst.layup);
        lowerClip = clipOf(burst.laydown);
    } else if (current == TYPE_BOMB && burst.islayerdown) {
        lowerClip = clipOf(launch.magic);
    } else {
        upperClip = clipOf(launch.magic);
    }
    if (lowerClip) MapView::getme().g_LayerMagicSprite.addChild(lower);
}

void stMagicInfo::playSound(const MagicStageRow& row, std::string_view moment) {
    if (row.nosound || !settinginfo().boEfMusic) return;
    const Gains gains = gainsAt(shownAt), silence{0, 0};
    // A flight that starts out of hearing is still played if its goal can be heard, because `fly`
    // adjusts the gains on the way.
    if (gains == silence && (current != TYPE_FLY || gainsAt(targetPoint) == silence)) return;
    const Priority priority = launch.source == MainPlayer::getme().id() ? Priority::high : Priority::normal;
    const Q8Sound sound =
        playEffect(formatText("sound_magic_%d_%s", row.soundid > 0 ? row.soundid : launch.magic, moment), gains, priority);
    if (current == TYPE_FLY) flightSound = sound;
}

void stMagicInfo::Update(Milliseconds now) {
    if (current == TYPE_FINISH || now < created + launch.delay) return;
    if (now - frameBegan >= Milliseconds{plan.interval}) nextFrame(now);
    move(now);
    draw();
}

void stMagicInfo::nextFrame(Milliseconds now) {
    // Counted from now and not from when the frame was due: after a long pause the effect goes on
    // with the next frame and skips none.
    frameBegan = now;
    const bool isOver = ++frame >= plan.frames;
    // Compared after counting up and before the reset to 0, so the values 1 to `plan.frames` can
    // match and 0 can't.
    if (current == TYPE_BOMB && frame == burst.creategroundframe) wantsGround = true;
    if (isOver) frame = 0;

    bool ends = isOver;
    // Only whole loops are played, and the time counts from the creation, flight included. Loops
    // of 1000 ms with `loopsFor` 1500 end at 2000.
    if (current == TYPE_BOMB || current == TYPE_LOCK) ends = isOver && now >= created + launch.loopsFor;
    else if (current == TYPE_GROUND_LAST) ends = isOver && now - created > lifetime;
    else if (current == TYPE_GROUND_OUT) ends = true;
    else if (current == TYPE_FLY && !flight.nofly) {
        // A real flight repeats its frames until `fly` ends it. This limit stops one that doesn't
        // arrive, without a burst.
        if (!firstFrameAt) firstFrameAt = now;
        if (now - *firstFrameAt > longestFlight) enter(TYPE_FINISH);
        return;
    }
    if (ends) enter(stageRows[current].next);
}

// Moving

void stMagicInfo::move(Milliseconds now) {
    switch (current) {
    case TYPE_FLY: return fly(now);
    case TYPE_LOCK: return link();
    case TYPE_BOMB:
        // The burst follows a moving target and falls back to the last known point when it is out
        // of sight.
        if (const BaseCreature* target = inSight(launch.target)) shownAt = target->drawPoint();
        else shownAt = targetPoint;
        return;
    default: shownAt = targetPoint - Point{0, current == TYPE_GROUND_LAST ? lastingAbove : 0};
    }
}

void stMagicInfo::aim(Point from, Point to) {
    if (current == TYPE_FLY && fliesStraightAhead(launch.magic)) heading = float(launch.direction) * eighthTurn;
    else if (from != to) heading = std::atan2(to.x - from.x, from.y - to.y);
    if (current == TYPE_LOCK || flight.dir) turn = heading;
}

void stMagicInfo::fly(Milliseconds now) {
    const BaseCreature* target = inSight(launch.target);
    if (flight.nofly) {
        if (const BaseCreature* caster = inSight(launch.source); caster && target) aim(caster->drawPoint(), target->drawPoint());
        shownAt = launch.start + Point{0, standingFlightBelow};
        return arch();
    }

    // The first call has no earlier time and moves by 0, so the flight is aimed before it leaves
    // its place. After that 10 ms make 11 pixels.
    const float step = float((now - movedAt.value_or(now)).count()) * flightSpeed;
    movedAt = now;
    // `reached` stays on the path without the arch. `arch` shifts only `shownAt`, or the shift
    // would add up from frame to frame.
    shownAt = reached = reached + Point{std::sin(heading), -std::cos(heading)} * step;
    if (flightSound) flightSound->setGains(gainsAt(reached));

    // A target in sight is followed. Once it is lost, the flight goes on to where it was last
    // seen.
    if (target) targetPoint = target->drawPoint();
    aim(reached, targetPoint);
    const Point way = targetPoint - reached;
    const bool touches = target && std::abs(way.x) < CELL_HEIGHT && std::abs(way.y) < CELL_HEIGHT;
    // A growing distance means that the goal has been passed. That is how a flight without a
    // target ends, as it can't touch anything.
    if (touches || squared(way) > nearest) enter(TYPE_BOMB);
    else nearest = squared(way);
    arch(); // the burst of an arched spell is turned too
}

void stMagicInfo::arch() {
    const float total = isArched(launch.magic) ? lengthOf(targetPoint - launch.start) : 0;
    // Covers spells that aren't arched as well as a goal at the start, by which the next line
    // would divide.
    if (total == 0) return;
    const float share = std::min(1.f, lengthOf(shownAt - launch.start) / total);
    turn = heading + share * eighthTurn;
    // The shift is 0 at both ends and greatest half way. A flight of 300 pixels to the right is
    // raised by 100 there, and tilted by half of `eighthTurn`.
    shownAt = shownAt + Point{std::cos(heading), -std::sin(heading)} * (std::sin(share * halfTurn) * total / 3);
}

void stMagicInfo::link() {
    const BaseCreature *caster = inSight(launch.source), *target = inSight(launch.target);
    // A link needs both ends, so it breaks off as soon as one is out of sight.
    if (!caster || !target) return enter(TYPE_FINISH);
    shownAt = caster->drawPoint();
    targetPoint = target->drawPoint();
    aim(shownAt, targetPoint);
}

// Drawing

void stMagicInfo::draw() {
    if (current == TYPE_FINISH) return;
    drawPicture(image, upperClip);
    if (lowerClip) drawPicture(lower, lowerClip);
    if (turn != image.rotation()) image.setRotation(turn);
    // The link is stretched from caster to target: a height of 220 and a distance of 400 give a
    // scale of 400 / 200 = 2. The condition keeps the divisor above 0.
    if (current == TYPE_LOCK && image.height() > linkEnds)
        image.setScale(1, lengthOf(targetPoint - shownAt) / (image.height() - linkEnds));
}

// Keeps the previous picture while the next one is missing.
void stMagicInfo::drawPicture(Image& shown, SpellClip* clip) const {
    shown.setPosition(shownAt - Point{0, isArched(launch.magic) ? archAbove : 0});
    if (!clip) return;
    const TextureRef& due = clip->picture(frame);
    if (!due || due == shown.texture()) return;
    shown.setTexture(due);
    // Uses the size of the new picture, so the texture must be set first. A pivot 25 pixels above
    // the middle puts the picture that much lower.
    shown.setPivot(Point{shown.width(), shown.height()} * 0.5f - plan.offset - Point{0, pictureBelow});
}

}
