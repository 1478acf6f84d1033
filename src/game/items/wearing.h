#pragma once

#include "game/items/stItem.h"

#include <string>

// Where the wear buttons put a piece of equipment. Unlike BetterEquipHint they always find a position, even for a worse piece.
namespace items {

struct WearChoice {
    enum class Refusal { none, job = 1001, sex, level, noHero, heroNotOpen, rebirths }; // by their entries in "itemTips"

    Refusal refusal = Refusal::none;
    int position = 0;
    bool isSilent = false; // no sound is played: the slot was searched for among all heroes
};

WearChoice wearOnPlayer(const stItem&); // ignores rebirths; of two equal rings or bracelets the left is replaced
WearChoice wearOnHero(const stItem&);   // of two equal rings or bracelets the right is replaced, if the piece is for one job

}
