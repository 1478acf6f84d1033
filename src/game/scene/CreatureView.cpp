/*
 * Keeps what the map shows of a creature in step with its state. The changes marked since the last
 * frame go through `apply`, which runs the steps they concern in a fixed order, while `tick`
 * handles what time alone changes, such as the respawn countdown and the speech bubbles. A pose
 * whose pictures are still loading is put into `postponed` and so comes back in the next frame.
 * Figure, rings, bar and bubble move with `member`, but the shadow, the name plate and the respawn
 * label are placed separately.
 */
#include "game/scene/CreatureView.h"

#include "engine/config/BdfManager.h"
#include "engine/config/TimerFormat.h"
#include "engine/config/mydb_gamecfg.h"
#include "engine/runtime/Random.h"
#include "game/creatures/GuardPosts.h"
#include "game/map/MapView.h"
#include "game/map/gamemap.h"

using namespace enumCreature;

namespace {

constexpr int shieldEffect = 2004;
constexpr int looksWithPlainShadow[] = {60037, 60039};
constexpr float shadowSpread = 1.5f; // the shadow's width, in body widths
constexpr float touchSlack = 6;      // a touch this close to the body still hits it

constexpr float treasureAbove = -144; // the lower edge of the treasure box, unless the name plate is higher
constexpr Colour respawnColour{0xFF0000};
constexpr Point respawnPlace{0, 38};

// At a tick every 100 ms, this means a wait of about 3 seconds on average.
constexpr int talkOdds = 30; // at each tick, the chance to start talking is 1 in this number
constexpr Milliseconds talkTime = 5s;
constexpr int newLevelLines = 100; // in the table "heroopen", the lines for a new level have this number plus the hero's job

Colour tintOf(ColorState state) { return Colour{u32(textNumber(colorStateSection, state, 0xFFFFFF))}; }

// Indexed by `nState()`, so the order must be that of the states.
constexpr FigureLook::Action actionOfState[] = {FigureLook::stand,
                                                FigureLook::walk,
                                                FigureLook::run,
                                                FigureLook::fight,
                                                FigureLook::magic,
                                                FigureLook::beaten,
                                                FigureLook::die,
                                                FigureLook::fight /* a critical strike */,
                                                FigureLook::run /* a rush */,
                                                FigureLook::beaten /* pushed back */,
                                                FigureLook::hold,
                                                FigureLook::die};
// Catches a missing or surplus entry, but not two in the wrong order.
static_assert(std::size(actionOfState) == STATE_DEAD + 1);

}

SceneProps::SceneProps()
    : NORMALSTATE(tintOf(enumCreature::NORMALSTATE)), POSIONSTATE(tintOf(enumCreature::POSIONSTATE)),
      FIREWARNING(tintOf(enumCreature::FIREWARNING)) {}

CreatureView::CreatureView(BaseCreature& creature, SceneProps& props) : creature(creature), props(props) {
    // The first `follow` then builds the whole view. The constructor can't, because `dress` and
    // `plateContents` belong to derived classes that aren't constructed yet.
    creature.mark(BaseCreature::everything);
    member.alwaysDrawn = creature.isMainPlayer();
    member.addChild(figure);
    shadow.setVisible(false);
    if (creature.isPlayer() || creature.isNPC()) shadow.setPivot({shadow.width() / 2, 2 * groundBelow});
    else shadow.setPivot({shadow.width() / 2, shadow.height() / 2});
    // On a DVG map, the shadow of a hero or pet gets no parent here, so making it visible has no
    // effect.
    if (!gamemap::getme().isDVG_Map() || !(creature.isHero() || creature.isPet()))
        MapView::getme().BaseCreatureShadow.addChild(shadow);
    // The shadow isn't a child of `member`, so it doesn't vanish with it and must be told.
    scope.listen(member.crowdedOutChanged, [this](bool) { showShadow(); });
}

// `props` is shared by the views, so a talker left in it would dangle and keep its kind from
// talking.
CreatureView::~CreatureView() { fallSilent(); }

void CreatureView::apply(u32 changes) {
    using enum BaseCreature::Change;
    if (changes & pointChanged) takePoint();
    // A short way out for a creature that merely moved between two pictures.
    if (changes == pointChanged) return;

    if (changes & plateChanged && blocked != isBlocked()) changes |= lookChanged; // a change of guild can hide or show the figure
    // Comes before the picture and the visibility, which depend on the new looks and on `blocked`.
    if (changes & lookChanged) takeLook();
    if (changes & cellChanged) takeCell();
    if (changes & statusChanged) takeStatus();
    if (changes & (cellChanged | statusChanged)) takeAlpha();
    if (changes & (pictureChanged | lookChanged)) takePicture();
    if (changes & (plateChanged | lookChanged)) takePlate();
    if (changes & (barsChanged | lookChanged)) {
        fillBars();
        takeSelection();
    }
    // The plate must be written by now, because a bubble is raised to its top.
    if (changes & (lookChanged | statusChanged | plateChanged | barsChanged)) takeVisibility();
    if (changes & motionBegan && !isNew) takeMotion(); // a creature that is dead when it comes into sight doesn't fall again
    isNew = false;
}

void CreatureView::takePoint() {
    const Point at = creature.drawPoint();
    member.setPosition(at);
    shadow.setPosition(at + Point{0, groundBelow});
    plate.setPosition(at);
    if (respawnLabel) respawnLabel->setPosition(at + respawnPlace);
}

void CreatureView::takeLook() {
    dress();
    blocked = isBlocked();
    // Must follow `dress`, which may have put the looks on again.
    if (blocked) figure.undress();
    if (!creature.isBoss() && !(props.showTowerPlaces && creature.cretTypeId() == GuardPosts::cretTypeId)) bossRing.reset();
    else if (!bossRing) member.addChildAt(*(bossRing = makeBossRing()), 0);

    const bool mayTalk = creature.isMonster() || creature.isMonsterPlayer() || creature.isHero();
    const stTalkstruct* row = mayTalk ? mydb_gamecfg::getme().npcTalk.find(creature.cretTypeId()) : nullptr;
    // Runs while `talkRow` is still the old row, whose interval sets the pause after the bubble.
    if (row != talkRow) fallSilent();
    // A row without lines counts as none; `talk` relies on that when it picks a line.
    talkRow = row && !row->lines.empty() ? row : nullptr;
}

void CreatureView::takeCell() {
    MapView::getme().AddDrawCreature(member, creature.cell(), creature.isDead());
    if (!creature.isDead()) return;
    figure.setTint(props.NORMALSTATE);
    fallSilent();
}

void CreatureView::takeStatus() {
    figure.setPetrified(creature.isPetrifaction());
    // Petrified and dead bodies lose their tint, a dizzy one keeps the tint it has, and poison
    // goes before the fire warning.
    if (creature.isPetrifaction() || creature.isDead()) figure.setTint(props.NORMALSTATE);
    else if (!creature.has(stCretFeature::STATE_Dizzy))
        figure.setTint(creature.isPosion() ? props.POSIONSTATE : creature.isFirewarn() ? props.FIREWARNING : props.NORMALSTATE);
    // Repeating this at each change of status is harmless, as a lasting effect isn't loaded twice.
    // The other branch tests `lights`, so as not to create the effects just to stop one.
    if (hasEffects() && creature.has(stCretFeature::STATE_Mofadun)) effects().LoadLastEffect(shieldEffect);
    else if (lights) lights->StopLastEffect(shieldEffect);
    countDown();
}

void CreatureView::takeAlpha() {
    member.setAlpha(creature.alpha());
    shadow.setAlpha(member.alpha());
}

void CreatureView::takeMotion() {
    voice.motionBegan();
    if (hasEffects() && (creature.nState() == STATE_FIGHT || creature.nState() == STATE_MAGIC))
        effects().LoadMagicEffect(creature.effectId());
}

CreatureEffects& CreatureView::effects() {
    return *(lights ? lights : lights = std::make_unique<CreatureEffects>(creature, member));
}

CreatureFigure::Pose CreatureView::pose() const {
    return {actionOfState[creature.nState()], creature.dir(), creature.frameIndex()};
}

void CreatureView::takePicture() {
    // Empty bounds mean that no body has been visible so far.
    const bool first = figure.bounds().empty();
    if (!figure.show(pose())) {
        // `follow` adds this to the next frame's changes, so the pose is tried again. The voice
        // isn't told until the picture really shows.
        postponed |= BaseCreature::pictureChanged;
        return;
    }
    // Has the standing pictures ready for when the creature stops.
    if (creature.isMoving()) figure.fetch(FigureLook::stand, creature.dir());
    // The body's width varies within a motion, so the shadow is fitted at its first picture and
    // not at each one.
    if (first || creature.frameIndex() == 1) fitShadow();
    // The shadow was hidden for lack of a body and can appear now.
    if (first) takeVisibility();
    voice.pictureChanged();
}

void CreatureView::fitShadow() {
    if (creature.isPlayer() || creature.isNPC() || !shadow.texture()) return;
    const bool plain = blocked || std::ranges::count(looksWithPlainShadow, creature.dress());
    // A body 80 wide over a shadow picture 60 wide gives 80 * 1.5 / 60 = 2. A blocked figure has
    // no body to measure, so its shadow keeps its own size.
    shadow.setScale(plain ? 1 : figure.bounds().width * shadowSpread / shadow.width());
}

void CreatureView::takePlate() {
    plate.write(plateContents());
    if (!props.treasure || props.treasure->carrier != creature.id()) return;
    // Smaller values are higher up: a plate whose top is at -160 lifts the box from -144 to -160.
    props.treasure->setY(std::min(treasureAbove, plate.top()));
    member.addChild(*props.treasure);
}

void CreatureView::setBar(std::unique_ptr<HealthBar> another) { member.addChild(*(bar = std::move(another))); }

void CreatureView::takeSelection() {
    // All views share this ring, so the selected one takes it over. The test of the parent avoids
    // inserting it again at each change of the bars.
    PictureLoop& ring = *props.selectionRing;
    if (!isSelected()) member.removeChild(ring);
    else if (ring.parent() != &member) member.addChildAt(ring, 0);
}

void CreatureView::takeVisibility() {
    const bool shown = isShown();
    // A blocked creature that keeps its bar still needs `member` visible; its figure is already
    // undressed.
    member.setVisible(shown && (!blocked || keepsBarWhenBlocked()));
    showShadow();
    plate.setVisible(shown && showsName());
    if (bubble) raiseBubble();
}

void CreatureView::showShadow() {
    // A blocked figure has no bounds but keeps its shadow. Any other waits for its first picture,
    // so that no shadow lies there alone.
    shadow.setVisible(isShown() && !member.isCrowdedOut() && (blocked || !figure.bounds().empty()));
}

void CreatureView::tick() {
    if (creature.isPet()) takeVisibility(); // a fight with the main player makes a pet visible for a minute
    if (respawnLabel) countDown();
    // Goes before `talk`: news sets `talkChangesAt`, so `talk` then leaves the new bubble alone.
    if (creature.isHero()) tellHeroNews();
    talk();
}

void CreatureView::countDown() {
    // Rounds up, so 4.2 seconds left show as 5 and the label goes when the time is really over.
    const int left = int(std::chrono::ceil<std::chrono::seconds>(creature.respawnsAt() - Clock::getme().now()).count());
    // Ticks within the same second end here and don't write the text again.
    if (std::exchange(respawnSeconds, left) == left) return;
    if (left <= 0) return respawnLabel.reset();
    if (!respawnLabel) MapView::getme().BaseCreatureName.addChild(*(respawnLabel = std::make_unique<TextField>()));
    writeInWorld(*respawnLabel, TimerFormat::FormatTimer(left, 5) + "后重生", respawnColour);
    // A new label would otherwise have no place until the creature moves.
    respawnLabel->setPosition(creature.drawPoint() + respawnPlace);
}

void CreatureView::talk() {
    if (Clock::getme().now() < talkChangesAt) return;
    // The time is up for the bubble; `fallSilent` then sets the pause before the next one.
    if (bubble) return fallSilent();
    Random& random = Random::getme();
    if (!talkRow || !canTalk() || random.between(1, talkOdds) != 1) return;
    // Claims the kind for this view and fails if another one of that kind is talking. It must come
    // after the draw, or a view could hold the claim without a bubble to end it.
    if (!props.talkers.try_emplace(talkRow->id, this).second) return;

    // Of 6 lines, the indices 0 to 4 can be drawn. A single line gives 0, so it is used even
    // though it is the last.
    const int last = std::max(int(talkRow->lines.size()) - 2, 0); // the table's lists end with an empty line
    say(talkRow->lines[std::size_t(random.between(0, last))]);
}

void CreatureView::tellHeroNews() {
    MainPlayer& me = MainPlayer::getme();
    // Checked before the flags are cleared, so the news waits until the hero can be seen.
    if (!creature.belongsToMainPlayer() || !canTalk()) return;
    // The exchange makes the hero say this once. A new level that came at the same time keeps its
    // flag for a later tick.
    if (std::exchange(me.isJustActiveHero, false)) return say("英雄出世，所向披靡");
    if (!std::exchange(me.BoHerolvlchange, false)) return;
    const std::vector<std::string> lines = textList("heroopen", newLevelLines + me.currentHeroJob);
    // Draws from the first three lines at most: 5 lines give an index from 0 to 2.
    if (!lines.empty()) say(lines[std::size_t(Random::getme().between(0, std::min(int(lines.size()), 3) - 1))]);
}

void CreatureView::say(const std::string& line) {
    member.addChild(*(bubble = std::make_unique<monstertalkpanel>(line)));
    // Starts at the top of the body; `raiseBubble` can then only move it up.
    bubble->setY(std::round(figure.bounds().y));
    raiseBubble();
    talkChangesAt = Clock::getme().now() + talkTime;
}

void CreatureView::raiseBubble() {
    if (showsName()) bubble->setY(std::min(bubble->y(), std::round(plate.top())));
}

void CreatureView::fallSilent() {
    // Without a bubble nothing happens, so repeated calls don't prolong the pause.
    if (!bubble) return;
    bubble.reset();
    // Searches by view and not by kind, because a hero's news takes no entry, and the one of its
    // kind may belong to another view.
    std::erase_if(props.talkers, [this](const auto& talker) { return talker.second == this; });
    if (talkRow) talkChangesAt = Clock::getme().now() + Milliseconds{talkRow->m_nInterval};
}

bool CreatureView::inTouch(Point onMap) const {
    const Rect body = figure.bounds();
    if (body.empty() || creature.isDead() || !member.visible() || member.isCrowdedOut()) return false;
    // `bounds` counts from the creature's own point, so the touch is converted first. A body from
    // -30 to 30 accepts touches from -36 to 36.
    return Rect{body.x - touchSlack, body.y - touchSlack, body.width + 2 * touchSlack, body.height + 2 * touchSlack}.contains(
        onMap - member.position());
}
