#pragma once

#include "game/creatures/BaseCreature.h"

// Plays the sounds of one creature's motions.
class CreatureVoice {
public:
    explicit CreatureVoice(const BaseCreature& creature) : creature(creature) {}

    void motionBegan() const;
    void pictureChanged();

private:
    void playCast() const;
    void playOwn(std::string_view moment, bool background = false) const; // from its set of sounds, if it has one

    const BaseCreature& creature;
    Milliseconds nextIdleSound{};
};
