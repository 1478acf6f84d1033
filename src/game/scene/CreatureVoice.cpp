/*
 * Chooses which sound a creature makes when a motion begins or its picture changes, and how loud
 * and how urgent that sound is. The creature's sounds go through `play`, which takes the loudness
 * from the draw point and drops what would be silent on both sides. `nextIdleSound` is the one
 * thing remembered between calls, and it spaces out the standing sounds.
 */
#include "game/scene/CreatureVoice.h"

#include "engine/runtime/Random.h"
#include "engine/runtime/text.h"
#include "game/creatures/MagicInfo.h"
#include "game/creatures/MainPlayer.h"
#include "game/map/gamemap.h"
#include "game/settings/playEffect.h"

#include <optional>

using namespace enumCreature;

namespace {

constexpr Milliseconds idleSoundPause = 10s;
constexpr float cryChance = 0.3f, idleChance = 0.01f, towerCastChance = 0.6f;

bool happens(float chance) { return Random::getme().share() < chance; }
bool inValley() { return gamemap::getme().isDVG_Map(); } // there the main player only watches, and has no place on the map

template <class... Values>
std::optional<Q8Sound> play(const BaseCreature& creature, bool background, std::string_view pattern, const Values&... values) {
    // In the valley a foreground sound gets half loudness on both sides, wherever the creature
    // stands. A background sound still goes by its draw point there.
    const auto [left, right] =
        !background && inValley() ? MainPlayer::Loudness{0.5f, 0.5f} : MainPlayer::getme().getdistance(creature.drawPoint());
    if (left + right == 0) return {};
    const Priority ofOthers = background ? Priority::low : Priority::normal;
    return playEffect(formatText(pattern, values...), {left, right}, creature.isMainPlayer() ? Priority::high : ofOthers);
}

}

void CreatureVoice::playOwn(std::string_view moment, bool background) const {
    if (creature.audioId() != 0) play(creature, background, "sound_obj_%d_%s", creature.audioId(), moment);
}

void CreatureVoice::playCast() const {
    constexpr std::string_view castSound = "sound_magic_%d_start";
    if (const stMagicStartInfo* effect = MagicInfo::getme().start.find(creature.effectId())) {
        // A `soundid` above 0 wins over the effect's id. With `soundid` 0 and id 2002 the sound is
        // "sound_magic_2002_start".
        auto sound = play(creature, false, castSound, effect->soundid > 0 ? effect->soundid : effect->id);
        if (sound && skillIds::isCoAttackSkill(effect->id)) sound->setSoundPowerValue(1);
    }
    // Comes on top of the effect's own sound, and also when the table has no row for the effect.
    if (inValley() && happens(towerCastChance)) playEffect(formatText(castSound, creature.audioId()), {}, Priority::normal);
}

void CreatureVoice::motionBegan() const {
    const State state = creature.nState();
    if (state == STATE_FIGHT && (creature.isPlayer() || creature.isMonsterPlayer()))
        play(creature, false, "sound_fight_%d", creature.nowHitEffectId());
    if (state == STATE_MAGIC) playCast();
    if ((state == STATE_FIGHT || state == STATE_MAGIC) && happens(cryChance)) playOwn("fight");
    if (state == STATE_BEATEN && happens(cryChance)) playOwn("beaten");
    if (state == STATE_DIE) playOwn("die");
}

void CreatureVoice::pictureChanged() {
    if (creature.nState() == STATE_STAND) {
        // The pause is compared without being changed, so a failed draw costs nothing. Once it is
        // over, about one picture change in a hundred makes a sound.
        if (creature.audioId() == 0 || !happens(idleChance) || Clock::getme().now() < nextIdleSound) return;
        // Set before playing, so the pause also runs when the creature is too far away to be
        // heard.
        nextIdleSound = Clock::getme().now() + idleSoundPause;
        playOwn("stand", true);
    } else if (creature.isMoving() && creature.isOnLastFrame()) {
        if (inValley()) playEffect("sound_sys_zoulu", {}, Priority::low);
        if (creature.nState() == STATE_RUN && creature.beginRun()) playOwn("walk", true);
    }
}
