/*
 * Chooses which of the game's event sounds reach `playEffect`, and remembers when the last quest
 * sound was requested.
 */
#include "game/creatures/sounds.h"

#include "engine/component/Q8Dialog.h"
#include "engine/runtime/Clock.h"
#include "game/map/gamemap.h"
#include "game/settings/playEffect.h"

#include <optional>

namespace {
struct LastQuestSound : One<LastQuestSound, Lifetime::run> {
    std::optional<Milliseconds> at;
};
}

void playActiveSound() { playEffect("sound_sys_jihuo"); }

void playOpenDialogSound(const Q8Dialog& opened) {
    if (!opened.showControlBg) playEffect("sound_sys_dialog");
}

void playSound(const std::string& name) {
    if (!gamemap::getme().boisready) return;
    const Milliseconds now = Clock::getme().now();
    std::optional<Milliseconds>& quest = LastQuestSound::getme().at;
    if (name == "sound_sys_renwu") quest = now;
    // Less than two seconds after a quest sound this one is dropped: with the quest at 10.0 s, it
    // is silent at 11.5 s and plays at 12.0 s.
    if (name == "sound_sys_shengji" && quest && now - *quest < 2s) return;
    playEffect(name);
}
