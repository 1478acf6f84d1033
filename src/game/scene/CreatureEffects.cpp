/*
 * Plays magic effects on a creature, in one layer beneath and one above what its container held at
 * construction. Starting an effect looks up its table row and begins loading its atlas, while its
 * clock already runs. Each `advance` then derives the stage, direction and picture number from the
 * elapsed time, selects the list of pictures and shows one of them. Until the atlas arrives that
 * list is empty, so nothing is drawn and the missed pictures are skipped.
 */
#include "game/scene/CreatureEffects.h"

#include "engine/display/AssetManager.h"
#include "engine/runtime/SystemUtil.h"
#include "game/scene/CreatureFigure.h"

namespace {

constexpr int raisedEffect = 3009;
constexpr float castBelow = 25, loopBelow = 16; // from `drawPoint` down to the middle of the effect's picture
// The cast holds this picture while the creature is pushed back.
constexpr int pushedBackPicture = 3;
constexpr int noDirection = -1;

}

AtlasHandle loadMagic(int id, const std::string& atlas) {
    return AssetManager::getme().loadTextureFromVmpk(SystemUtil::platformAsset(formatText("magic/magic_%d.vmpk", id)), atlas);
}

CreatureEffects::Effect::Effect(int id, const std::string& atlas, const MagicInfoRow& row, Point centre)
    : id(id), atlas(loadMagic(id, atlas)), centre(centre) {
    image.setAdditive(row.additive);
}

// A picture's name ends in its direction and number. Without directions, a 0 stands there and counts as part of the number.
void CreatureEffects::Effect::choose(std::string_view stage, int direction) {
    // While the atlas is loading, `chosen` stays as it was, so a later call tries again.
    // Afterwards the list is rebuilt only on a change. `chosen` keeps a view of `stage`, so
    // callers must pass text that outlives the effect, such as a literal.
    if (!atlas.arrived() || chosen == std::pair{stage, direction}) return;
    chosen = {stage, direction};
    // Stage "start_" with direction 6 looks for names that begin with "start_2"; the caller
    // mirrors the image.
    pictures = numberedPictures(atlas, std::string{stage} + (direction == noDirection ? "" : toText(drawnDirection(direction))));
}

void CreatureEffects::Effect::show(i64 number) {
    // Numbers count from 1. The callers rely on numbers outside the list to show nothing.
    if (number < 1 || number > std::ssize(pictures)) return image.setTexture(nullptr);
    if (const TextureRef& due = pictures[std::size_t(number - 1)]; due != image.texture()) image.setTexture(due);
    // Pictures can differ in size, so each one is centred anew.
    image.setPosition(centre - Point{image.width(), image.height()} * 0.5f);
}

CreatureEffects::CreatureEffects(const BaseCreature& creature, Container& around) : creature(creature) {
    around.addChildAt(lowerLayer, 0);
    around.addChild(upperLayer);
}

void CreatureEffects::LoadMagicEffect(int id) {
    const stMagicStartInfo* row = MagicInfo::getme().start.find(id);
    if (!row) return;
    // An unknown id leaves the running cast alone, but a known one ends it even if it has nothing
    // to draw itself.
    cast.reset();
    if (row->nofile || row->interval <= 0 || id == skillIds::SKILL_BASE) return;

    // The direction is kept for the whole cast, because a warrior skill's atlas is chosen by it
    // and a later turn would ask for pictures of another direction.
    castDirection = creature.dir();
    const bool byDirection = skillIds::isWARRIORSkill(id);
    const std::string atlas = byDirection ? formatText("magic_%d_start_%d", id, drawnDirection(castDirection)) : toText(id);
    const Point offset{float(row->offsetx), float(row->offsety)};
    cast.emplace(id, atlas, *row, offset + Point{0, id == raisedEffect ? -castBelow : castBelow});
    cast->image.setMirrored(isMirrored(castDirection));
    (row->atlow ? lowerLayer : upperLayer).addChild(cast->image);
}

void CreatureEffects::LoadLastEffect(int id, bool botobottom) {
    const stMagicLastInfo* row = MagicInfo::getme().last.find(id);
    // `advanceLoop` takes a remainder by `frame`, so 0 must not get through.
    if (!row || row->frame <= 0 || std::ranges::count(lasting, id, &Effect::id)) return;
    Effect& effect = lasting.emplace_back(id, toText(id), *row, Point{0, loopBelow});
    (botobottom ? lowerLayer : upperLayer).addChild(effect.image);
}

void CreatureEffects::StopLastEffect(int id) {
    lasting.remove_if([id](const Effect& effect) { return effect.id == id; });
}

void CreatureEffects::advance() {
    if (cast) advanceCast();
    for (Effect& effect : lasting) advanceLoop(effect);
}

void CreatureEffects::advanceCast() {
    const stMagicStartInfo& row = MagicInfo::getme().start(cast->id);
    // Rounds up, with at least 1. At an interval of 100 ms, the times 0 to 100 give frame 1 and
    // 101 gives frame 2; a row of 5 frames ends after 500 ms.
    const i64 frame = std::max<i64>(((Clock::getme().now() - cast->began).count() + row.interval - 1) / row.interval, 1);
    if (frame > row.frame) return cast.reset();
    cast->choose("start_", row.dir ? castDirection : noDirection);
    // The first `empty` frames show nothing: if it is 2, frame 3 shows picture 1. Being pushed
    // back doesn't stop the clock.
    cast->show(creature.nState() == enumCreature::STATE_BACK ? pushedBackPicture : frame - row.empty);
}

void CreatureEffects::advanceLoop(Effect& effect) const {
    const stMagicLastInfo& row = MagicInfo::getme().last(effect.id);
    const i64 shown = (Clock::getme().now() - effect.began).count() / std::max(row.interval, 1);
    const bool hit = creature.nState() == enumCreature::STATE_BEATEN && !row.nobeaten;
    effect.choose(hit ? "beaten_" : "last_", row.dir ? creature.dir() : noDirection);
    effect.image.setMirrored(row.dir && isMirrored(creature.dir()));
    // With 4 frames of 100 ms, 450 ms gives `shown` 4: a loop is back at picture 1, and a `once`
    // effect shows nothing. It still stays in `lasting`, so it can't start again before
    // `StopLastEffect`.
    effect.show(row.once ? (shown < row.frame ? shown + 1 : 0) : shown % row.frame + 1);
}
